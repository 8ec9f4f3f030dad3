import { distance, type Node, type Point, tween } from '../../../engine/index.ts';
import type { PuzzleLevel } from './PuzzleLevel.ts';

/** Side by side, so that a quick player isn't left with a pile. */
const middle = [250, 145, 40].flatMap(y => [0, -110, 110].map(x => ({ x, y })));
/** Seconds until the button brings another one. */
const PAUSE = 0.25;
/** A piece that lies nearer to a resting place keeps it for itself. */
const NEAR = 60;

interface Dealing {
  /** Chooses among those that are hidden; default: the next one. */
  draw?: (hidden: readonly Node[]) => Node;
  /** Each comes to rest at the first of these places that is free, in the pieces' own space. */
  rests?: readonly Point[];
  /** When all are out, what still lies about comes again. */
  recalls?: true;
}

/** Hides the pieces. Each press of the button clicks, and brings one up from `fromY` while there are any. */
export function dealer(
  level: PuzzleLevel,
  button: Node,
  pieces: readonly Node[],
  fromY: number,
  { draw = ([next]) => next, rests = middle, recalls }: Dealing = {},
): void {
  const all = [...pieces];
  const hidden = new Set(all);
  for (const piece of all) piece.active = false;
  /** Where pieces are on their way to. */
  const awaited = new Set<Point>();
  const isFree = (rest: Point) => !awaited.has(rest) && !all.some(piece => piece.active && distance(piece, rest) < NEAR);
  let isReady = true;
  let dealt = 0;
  button.on('click', () => {
    void level.playClickSound();
    const piece = hidden.size ? draw([...hidden]) : all.find(one => recalls && one.active);
    if (!isReady || !piece || level.isEnd) return;
    const rest = rests.find(isFree) ?? rests[dealt++ % rests.length];
    hidden.delete(piece);
    isReady = false;
    level.after(PAUSE, () => {
      isReady = true;
    });
    piece.parent!.addChild(piece);
    piece.position = { x: rest.x, y: fromY };
    piece.active = true;
    awaited.add(rest);
    void tween(piece)
      .to(0.5, rest)
      .start()
      .then(() => awaited.delete(rest));
  });
}
