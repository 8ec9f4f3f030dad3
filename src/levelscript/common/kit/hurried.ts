import { Rub } from './inside/Rub.ts';
import type { Beat, Name, Rubbing } from './Plan.ts';

/** What a tap is worth, of the whole. */
const TAP = 0.25;

/** A beat that goes on by itself for some seconds, and quicker while the player rubs or taps the box, which is there only for that. */
export function hurried(box: Name, seconds: number, rubbing: Rubbing): Beat {
  const { way = 900 } = rubbing;
  return {
    run: async (level, at) => {
      const rub = new Rub(level, { ...rubbing, way }, at);
      const node = level.nodeOf(box);
      let isOver = false;
      const go = (units: number): true => {
        isOver ||= rub.go(units);
        return true;
      };
      node.active = true;
      level.listen(box, { down: () => go(TAP * way), move: (_, { dx, dy }) => go(Math.hypot(dx, dy)) });
      await level.eachFrame(frames => {
        if (!isOver) go((frames / 60 / seconds) * way);
        return isOver;
      });
      node.active = false;
    },
  };
}
