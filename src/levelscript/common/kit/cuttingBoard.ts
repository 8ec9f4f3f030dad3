import { type Node, Sprite } from '../../../engine/index.ts';
import { fadesTo } from './Homes.ts';
import { checkIsIntersection } from './hits.ts';
import { placesOf } from './inside/moves.ts';
import { eachName, holderOf, skeletonOf } from './names.ts';
import type { At, Beat, Clip, Gesture, Name, PlanLevel, PlanMove, Sound } from './Plan.ts';

interface Board {
  /** Where knife and foods are laid, one food at a time. */
  on: Name;
  /** The knife with its chopping clip. */
  knife: Clip;
  /** The knife's box, where the player has to bring it first. */
  tool?: Name;
  /** The box that is touched for each cut; hidden while there is nothing to cut. */
  press: Name;
  /** Strokes must begin on it. */
  inside?: true;
  /** Steps before which nothing can be laid there. */
  after?: number[];
}

/** How something that lies on the board is cut. In names '#' and '@' stand for the box of the food, as in beats. */
interface Cut {
  /** A holder of `sp2`, cut, and over it `sp1`, whole, both filled pictures; or a picture with a holder `cuts` of hidden ones. */
  lies: Name;
  /** Default: any touch. */
  do?: Gesture;
  /** A press of its own, which each gesture needs. */
  press?: Name;
  /** Default: one for every 30 units of its width. */
  cuts?: number;
  /** Default: one for each cut. With three, 8 cuts are 3, 3 and 2. */
  touches?: number;
  /** Another tool, seen only for its cuts, where it lies; false: the bare hand, which `hand` shows at work. */
  knife?: Clip | false;
  hand?: Clip;
  /** It comes only when the board's knife lies there too, and takes its place until the food is cut. */
  needsKnife?: true;
  sound?: Sound;
  /** Seen during a cut. */
  crumbs?: Name;
  /**
   * Where it flies when it is cut: to a hidden picture, which takes its place, or into 'holder/*', a free slot. Otherwise a later
   * move takes it off the board.
   */
  flies?: Name;
  /** Seconds that it is seen before what is `again` cut takes its place (0). */
  seen?: number;
  /** When it is cut. */
  each?: Beat[];
  /** What lies there then and is cut too: as before in all that it doesn't say, but `flies` and `each`, or with `do` in its own way. */
  again?: Cut;
}

/** Foods that are cut alike. Their step is done when all of them are cut. */
type Food = Cut & Omit<PlanMove, keyof Cut>;

/** Width of a cut. */
const CUT = 30;
/** A long stroke goes over several pieces, and cuts again after so many units. */
const NEXT = 110;
/** Seconds that a cut takes at least, when the next touch is there already. */
const HASTE = 0.06;

/** A chopping board as rows of a plan: bring the knife, lay a food on it, touch the press until it is cut. */
export function cuttingBoard({ on, knife, tool, press, inside, after = [] }: Board, ...foods: Food[]): PlanMove[] {
  /** Touches of the press that the knife hasn't followed yet, and how many the food needs from now on, with these. */
  const touches = new WeakMap<PlanLevel, { made: number; needed: number }>();
  const restart = (level: PlanLevel) => void touches.set(level, { made: 0, needed: 0 });
  const touchesOf = (level: PlanLevel) => touches.get(level) ?? { made: 0, needed: 0 };

  /** What flies to its dish, until it is there and the knife is back. The next food may be laid down meanwhile. */
  const leaving = new WeakMap<Node, Promise<unknown>>();

  const thatLie = (level: PlanLevel) =>
    foods.flatMap(food => eachName(food.box).flatMap((box, i) => cutsOf(food).map(cut => level.nodeOf(cut.lies, { box, nth: i + 1 }))));
  /** Before that a knife on the board tells nobody what it is for. */
  const isLaid = (level: PlanLevel) => thatLie(level).some(food => food.active);
  const isFree = (level: PlanLevel) =>
    !thatLie(level).some(food => food.active && !leaving.has(food) && checkIsIntersection(food, level.nodeOf(on)));

  const isTouched = (level: PlanLevel) => touchesOf(level).made > 0;
  async function nextTouch(level: PlanLevel): Promise<void> {
    if (!isTouched(level)) await level.eachFrame(() => isTouched(level));
    const work = touchesOf(level);
    work.made--;
    work.needed--;
  }
  /** Waits for a cut, but not when the player is quicker. */
  async function untilTouched(level: PlanLevel, cut: Promise<void>): Promise<void> {
    let isOver = false;
    let frames = 0;
    void cut.then(() => {
      isOver = true;
    });
    await level.eachFrame(passed => {
      frames += passed;
      return isOver || (isTouched(level) && frames >= HASTE * 60);
    });
  }

  async function cutUp(level: PlanLevel, [cut, ...others]: Cut[], at: At): Promise<void> {
    const { lies, flies, crumbs = [], sound = 'f31935/qiecai_effect' } = cut;
    const [next] = others;
    const food = level.nodeOf(lies, at);
    const { cuts, share } = effortOf(cut, food);
    const clip = cut.knife === undefined ? knife : undefined;
    const other = cut.knife || cut.hand;
    const button = cut.press ?? press;
    const knives = [skeletonOf(knife), ...(tool ? [tool] : [])].map(name => level.nodeOf(name));
    const alike = [cut, ...others].filter(each => each.press === cut.press).map(each => effortOf(each, level.nodeOf(each.lies, at)));
    touchesOf(level).needed = alike.reduce((sum, each) => sum + each.touches, 0);
    const isThere = () => level.nodeOf(skeletonOf(knife)).active;
    if ((clip || cut.needsKnife) && !isThere()) await level.eachFrame(isThere);
    await level.play([{ show: button }]);
    await Promise.all(thatLie(level).map(each => leaving.get(each)));
    const putKnifeBack = clip ? await takeKnife(level, skeletonOf(clip), food) : undefined;
    const left = level.nodeOf(skeletonOf(knife)).x;
    // a second one beside it would look doubled
    const hideKnives = () => {
      for (const each of knives) each.opacity = 0;
    };
    if (cut.knife && cut.needsKnife) {
      hideKnives();
      await level.play([{ show: skeletonOf(cut.knife) }]);
    }
    for (let nth = 1; nth <= cuts; nth++) {
      if (nth % share === 1 || share === 1) await nextTouch(level);
      // it leaves the board before anything else can be laid there, so the next move is drawn without it
      if (flies && !touchesOf(level).needed) fadesTo.set(food, 0);
      if (cut.knife) hideKnives();
      const ahead = clip && { to: { [skeletonOf(clip)]: { x: left + (nth * food.width) / cuts } }, for: 0.1 };
      const cutting = level.play([{ show: crumbs, sound, pose: clip, play: other, ...ahead }], at);
      // the board's knife has its turn when the other tool is gone
      await (other && nth === cuts ? cutting : untilTouched(level, cutting));
      for (const each of knives) each.opacity = 255;
      showCut(level, lies, at, nth / cuts);
    }
    await level.play([{ hide: [crumbs, next && next.press === cut.press ? [] : button].flat(), unlock: next || flies ? [] : lies }], at);
    if (next) await level.play([{ wait: cut.seen }]);
    const cleared = Promise.all([
      putKnifeBack?.(),
      next && level.play([{ fadeIn: next.lies, fadeOut: flies ? [] : lies, lock: next.lies }], at),
      flies && fly(level, lies, flies, at),
    ]);
    if (flies) leaving.set(food, cleared);
    await cleared;
    leaving.delete(food);
    await level.play(cut.each, at);
    // a long stroke counts several times, but never for what waits for another gesture
    if (next && next.press !== cut.press) restart(level);
    if (next) await cutUp(level, others, at);
  }

  const tools = new Map(
    foods.flatMap(cutsOf).map(cut => [cut.press ?? press, cut.knife === false ? undefined : skeletonOf(cut.knife ?? knife)]),
  );

  return [
    ...(tool
      ? [
          {
            box: tool,
            on,
            after,
            first: '先拿刀',
            // nor does one that another tool hides just now
            wanted: (level: PlanLevel) => isLaid(level) && level.nodeOf(tool).opacity > 0,
            each: [{ show: skeletonOf(knife) }],
          },
        ]
      : []),
    ...foods.map(
      (food): PlanMove => ({
        step: 'own',
        after,
        times: eachName(food.box).length,
        astray: '先切好',
        ...food,
        do: 'drop',
        on,
        when: isFree,
        alongside: true,
        each: [{ show: food.lies, lock: food.lies, run: restart }, { run: (level, at) => cutUp(level, cutsOf(food), at) }],
      }),
    ),
    ...Array.from(
      gesturesOf(press, foods),
      ([box, gesture]): PlanMove => ({
        box,
        do: gesture,
        every: NEXT,
        inside,
        picture: tools.get(box),
        step: 0,
        first: '先切完板上的',
        guide: 2,
        keep: true,
        quiet: true,
        alongside: true,
        wanted: level => Math.max(0, touchesOf(level).needed - touchesOf(level).made),
        each: [{ run: level => void touchesOf(level).made++ }],
      }),
    ),
  ];
}

/** How often the knife comes down, and for how many of these cuts one touch is enough. */
function effortOf(cut: Cut, { width }: Node): { cuts: number; share: number; touches: number } {
  const cuts = cut.cuts ?? Math.ceil(width / CUT);
  const share = Math.ceil(cuts / (cut.touches ?? cuts));
  return { cuts, share, touches: Math.ceil(cuts / share) };
}

/** One after the other. */
function cutsOf({ again, ...cut }: Cut): Cut[] {
  const way = again?.do ? {} : { ...cut, flies: undefined, each: undefined };
  return [cut, ...(again ? cutsOf({ ...way, ...again }) : [])];
}

/** The boxes that are touched for cuts, each with its gesture. */
function gesturesOf(press: Name, foods: Food[]): Map<Name, Gesture> {
  const gestures = new Map<Name, Gesture>();
  for (const { press: box = press, do: gesture = 'touch' } of foods.flatMap(cutsOf)) {
    const other = gestures.get(box) ?? gesture;
    if (other !== gesture) throw new Error(`"${box}" waits for "${other}" already: give what is cut by "${gesture}" a press of its own`);
    gestures.set(box, gesture);
  }
  return gestures;
}

/** Lays the knife at the left edge of a food. Answers how it comes back. */
async function takeKnife(level: PlanLevel, name: Name, { worldPosition, width }: Node): Promise<() => Promise<void>> {
  const { x, y, parent } = level.nodeOf(name);
  const edge = parent!.toLocal({ x: worldPosition.x - width / 2, y: worldPosition.y });
  await level.play([{ to: { [name]: edge }, for: 0.15 }]);
  return () => level.play([{ to: { [name]: { x, y } }, for: 0.25 }]);
}

/** So much of the food is cut now. */
function showCut(level: PlanLevel, lies: Name, at: At, part: number): void {
  const food = level.nodeOf(lies, at);
  const [whole, cut] = ['sp1', 'sp2'].map(name => food.child(name)?.need(Sprite));
  if (cut) cut.fillRange = part;
  if (whole) whole.fillStart = part;
  if (food.child('cuts')) void level.play([{ fill: `${lies}/cuts` }], at);
}

/** Cut food flies to its place, as small as that is. */
async function fly(level: PlanLevel, lies: Name, flies: Name, at: At): Promise<void> {
  const food = level.nodeOf(lies, at);
  const [place] = placesOf(level, flies, at);
  const isSlot = holderOf(flies) !== flies;
  if (place) {
    const scale = Math.min(1, place.width / food.width || 1, place.height / food.height || 1);
    await level.play([{ to: { [lies]: { ...food.parent!.toLocal(place.worldPosition), scale } }, for: 0.25 }], at);
  }
  fadesTo.delete(food);
  await level.play([isSlot ? { into: { [lies]: flies } } : { hide: lies, fadeIn: flies }], at);
}
