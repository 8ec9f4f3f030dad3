import { centreOf, DESIGN, type Point, type Scene } from '../../src/engine/index.ts';
import { below } from '../../src/levelscript/common/labels.ts';
import { seeded } from './stepped.ts';

/** Three fingers touch, pull and let go at random for so many seconds of play, one of them in each frame. */
export async function monkey(scene: Scene, frame: () => Promise<void>, seconds: number, seed = 1): Promise<void> {
  const random = seeded(seed);
  const pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)];
  const fingers: (Point | null)[] = [null, null, null];
  /** Half of the time on something that can be seen. */
  const somewhere = (): Point => {
    const shown = random() < 0.5 ? [...below(scene.root)].filter(node => node.isShown) : [];
    return shown.length ? centreOf(pick(shown).worldBox()) : { x: (random() - 0.5) * DESIGN.width, y: (random() - 0.5) * DESIGN.height };
  };
  for (let i = 0; i < seconds * 60; i++) {
    const finger = pick([0, 1, 2]);
    const at = fingers[finger];
    const place = somewhere();
    if (!at) scene.touches.begin(finger, place.x, place.y);
    else if (random() < 0.3) scene.touches.end(finger, at.x, at.y);
    else scene.touches.move(finger, place.x, place.y);
    // one that came down on nothing tries elsewhere
    fingers[finger] = at && !scene.touches.down.some(({ id, target }) => id === finger && target !== scene.root) ? null : place;
    await frame();
  }
  scene.touches.cancelAll();
}
