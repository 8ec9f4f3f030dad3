import { Sprite, tween } from '../../../engine/index.ts';
import { checkIsIntersection } from './hits.ts';
import type { KitLevel } from './KitLevel.ts';
import { eachName } from './names.ts';
import type { At, Clip, Move, Name, Names, Sound } from './Plan.ts';

/** Width that a cut takes off the food. */
const CUT = 30;

/** In all names '#' is the number of the food's box, 2 for 'moveBox_2', and '@' its place among the foods. */
interface Board {
  /** Boxes that can be laid on it, one at a time. */
  food: Names;
  /** Where they land. */
  board: Name;
  /** The food as it lies there: over each other its child `sp2`, cut, and `sp1`, whole; both are filled pictures. */
  lies: Name;
  /** The box of a later row that takes the food off the board: what lies there after the last cut, or `lies` itself. */
  pieces: Name;
  /** The knife with its chopping clip. */
  knife: Clip;
  /** The knife's box, where the player has to bring it first. */
  tool?: Name;
  /** The box that is tapped for each cut; hidden while there is nothing to cut. */
  press: Name;
  /** Taps that cut a whole food, where one tap makes several cuts. */
  taps?: number;
  /** Seen during a cut, by the number of the food. */
  crumbs?: Record<number, Name>;
  /** Sound of a cut. */
  sound?: Sound;
  /** Sounds of foods that don't sound so, by their number. */
  sounds?: Record<number, Sound>;
}

/** A chopping board as rows of a plan: lay a food on it, tap the knife until it is cut. The rows make no step. */
export function cuttingBoard({
  food,
  board,
  lies,
  pieces,
  knife,
  tool,
  press,
  taps,
  crumbs = {},
  sound = 'f31935/qiecai_effect',
  sounds = {},
}: Board): Move[] {
  const foods = eachName(food).map((box, i): At => ({ box, nth: i + 1 })),
    [blade] = knife.split(',');

  const isOnBoard = (level: KitLevel, name: Name, at: At) => {
    const node = level.nodeOf(name, at);
    return node.active && checkIsIntersection(node, level.nodeOf(board));
  };
  const isFree = (level: KitLevel) => !foods.some(at => isOnBoard(level, lies, at) || isOnBoard(level, pieces, at));
  const slicesOf = (level: KitLevel, at: At) => level.nodeOf(lies, at).child('sp2')!.need(Sprite);
  const toCut = (level: KitLevel) => foods.find(at => isOnBoard(level, lies, at) && slicesOf(level, at).fillRange < 1);

  /** As soon as both are there, the knife waits at the left edge of the food. */
  async function takeKnife(level: KitLevel) {
    const at = toCut(level),
      knifeNode = level.nodeOf(blade);
    if (!at || !knifeNode.active) return;
    const { width, worldPosition } = level.nodeOf(lies, at);
    level.homes.record(knifeNode);
    knifeNode.worldPosition = { x: worldPosition.x - width / 2, y: worldPosition.y };
    await level.play([{ show: press, pose: tool ? [] : knife }]);
  }

  async function tap(level: KitLevel) {
    const at = toCut(level);
    if (!at) return;
    const cuts = Math.ceil(level.nodeOf(lies, at).width / CUT);
    for (let left = taps ? Math.ceil(cuts / taps) : 1; left > 0 && slicesOf(level, at).fillRange < 1; left--)
      await cut(level, at, 1 / cuts);
    if (slicesOf(level, at).fillRange < 1) return;
    const knifeNode = level.nodeOf(blade);
    await level.play(
      [{ hide: [lies, press] }, { show: pieces, free: pieces, to: { [blade]: level.homes.placeOf(knifeNode) }, for: 0.25 }],
      at,
    );
  }

  async function cut(level: KitLevel, at: At, part: number) {
    const number = Number(/\d+$/.exec(at.box)),
      crumb = crumbs[number] ?? [];
    await tween(level.nodeOf(blade)).by(0.1, { x: CUT }).start();
    await level.play([{ show: crumb, sound: sounds[number] ?? sound, pose: knife }, { hide: crumb }]);
    const slices = slicesOf(level, at),
      done = slices.fillRange + part;
    slices.fillRange = done > 1 - part / 2 ? 1 : done;
    level.nodeOf(lies, at).child('sp1')!.need(Sprite).fillStart = slices.fillRange;
  }

  return [
    { box: food, on: board, step: 0, when: isFree, each: [{ show: lies, lock: pieces }, { run: takeKnife }] },
    ...(tool ? [{ box: tool, on: board, step: 0, each: [{ show: blade }, { run: takeKnife }] }] : []),
    { box: press, step: 0, keep: true, quiet: true, each: [{ run: tap }] },
  ];
}
