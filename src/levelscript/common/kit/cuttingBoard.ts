import { Sprite, tween } from '../../../engine/index.ts';
import type { KitLevel } from './KitLevel.ts';
import { eachName } from './names.ts';
import type { At, Clip, Move, Name, Names, Sound } from './Plan.ts';

/** Width that a cut takes off the food. */
const CUT = 30;

/** In all names '#' is the number of the food's box: 2 for 'moveBox_2'. */
interface Board {
  /** Boxes that can be laid on it, one at a time. */
  food: Names;
  /** Where they land. */
  board: Name;
  /** The food as it lies there: over each other its child `sp2`, cut, and `sp1`, whole; both are filled pictures. */
  lies: Name;
  /** What lies there after the last cut: the box of a later row, which clears the board. */
  pieces: Name;
  /** The knife with its chopping clip. */
  knife: Clip;
  /** The box that is tapped for each cut; hidden while there is nothing to cut. */
  press: Name;
  /** Seen during a cut, by the number of the food. */
  crumbs?: Record<number, Name>;
  /** Sounds of cuts that don't sound like a knife on wood, by the number of the food. */
  sounds?: Record<number, Sound>;
}

/** A chopping board as rows of a plan: lay a food on it, tap the knife until it is cut. The rows make no step. */
export function cuttingBoard({ food, board, lies, pieces, knife, press, crumbs = {}, sounds = {} }: Board): Move[] {
  const foods = eachName(food).map((box): At => ({ box, nth: 0, last: false })),
    [blade] = knife.split(',');
  const isFree = (level: KitLevel) => foods.every(at => !level.nodeOf(lies, at).active && !level.nodeOf(pieces, at).active);

  /** The knife waits at the left edge of the food. */
  function takeKnife(level: KitLevel, at: At) {
    const { width, worldPosition } = level.nodeOf(lies, at);
    level.homes.record(level.nodeOf(blade));
    level.nodeOf(blade).worldPosition = { x: worldPosition.x - width / 2, y: worldPosition.y };
  }

  async function cut(level: KitLevel) {
    const at = foods.find(each => level.nodeOf(lies, each).active);
    if (!at) return;
    const knifeNode = level.nodeOf(blade),
      lying = level.nodeOf(lies, at),
      part = 1 / Math.ceil(lying.width / CUT),
      number = Number(/\d+$/.exec(at.box)),
      crumb = crumbs[number] ?? [];
    await tween(knifeNode).by(0.1, { x: CUT }).start();
    await level.play([{ show: crumb, sound: sounds[number] ?? 'f31935/qiecai_effect', pose: knife }, { hide: crumb }]);
    const slices = lying.child('sp2')!.need(Sprite);
    slices.fillRange += part;
    lying.child('sp1')!.need(Sprite).fillStart = slices.fillRange;
    if (slices.fillRange < 1 - part / 2) return;
    await level.play([{ hide: [lies, press], show: pieces, to: { [blade]: level.homes.placeOf(knifeNode) }, for: 0.25 }], at);
  }

  return [
    { box: food, on: board, step: 0, when: isFree, each: [{ show: [lies, press], run: takeKnife }, { pose: knife }] },
    { box: press, step: 0, keep: true, quiet: true, each: [{ run: cut }] },
  ];
}
