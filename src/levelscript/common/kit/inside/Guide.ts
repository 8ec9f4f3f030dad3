import { centreOf, clock, ease, type Node, type Rect, tween } from '../../../../engine/index.ts';
import { AUDIO_URL } from '../../LevelConstant.ts';
import { popUp } from '../../popUp.ts';
import { gestureOf, isPress } from '../gestures.ts';
import { Hand } from '../Hand.ts';
import { frameOf, picturesAt, picturesIn } from '../looks.ts';
import { type Card, NextPanel } from '../NextPanel.ts';
import { eachName, holderOf } from '../names.ts';
import type { Gesture, Name, Names, PlanScene } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import { bubble, chevrons, type Sign } from '../signs.ts';
import type { Row } from '../steps.ts';
import { causeOf } from './causes.ts';
import { freePlaces, heldBy, isGathered, placesOf } from './moves.ts';

/** A move whose turn it is, with those of its boxes that are there. */
export interface OpenMove {
  row: Row;
  boxes: Name[];
}

/** Seconds without progress after which a hand acts out what a picture can't tell. */
const PATIENCE = 5;
/** Seconds that most fades and glides take at most. */
const REST = 0.5;
/** Seconds of a shake and a hop. */
const ANSWER = 0.7;
/** Between the sides, and below the title, everything can be read. */
const LEVEL = { width: 740, top: 460 };
/** Seconds after the first of several equal things until the hand shows how one stroke takes the others. */
const LESSON = 0.8;
const OBVIOUS: readonly Gesture[] = ['drop', 'tap', 'touch'];

/** Shows the player what he can do: chevrons on boxes that are stroked, the panel of the next moves, and a hand that acts one out. */
export class Guide {
  private scene: PlanScene = {};
  private panel?: NextPanel;
  private known = '';
  /** By then what fades or glides has come to rest, and is drawn again. */
  private restsAt = 0;
  private chevrons: Sign[] = [];
  /** When the last move was accepted or its result was over. */
  private since = 0;
  /** What was refused last, when, and the move that it waits for. */
  private refused: { box: Name; at: number; due?: Row } = { box: '', at: Number.NEGATIVE_INFINITY };
  private acted?: Row;
  /** The move with which the hand shows, once in a level, that one stroke takes several things. */
  private lesson?: Row;
  /** What `refuse` wants to be shown how it is done: the hand does so without delay. */
  private urged?: OpenMove;
  private hand?: Hand;
  private said?: Sign;
  /** The move that it asks for. */
  private asked?: Row;

  constructor(private readonly level: StepLevel) {}

  enter(scene: PlanScene): void {
    const hand = this.level.findNode('guideHand');
    this.rest();
    this.scene = scene;
    this.hand = hand && new Hand(hand);
    this.panel = scene.next ? new NextPanel(this.level.nodeOf(scene.next), hand) : undefined;
  }

  /** All moves of the scene are made. */
  leave(): void {
    this.panel?.leave();
    this.panel = undefined;
  }

  /** Something has happened, such as a move: all is shown anew, and the hand waits again. */
  progress(made?: Row): void {
    this.since = clock.now;
    this.urged = undefined;
    this.known = '';
    if (made && made === this.asked) this.said?.destroy();
    this.rest();
    this.show();
  }

  /** Something lies elsewhere now. */
  redraw(): void {
    this.restsAt = clock.now;
  }
  /** Something may look otherwise now: the panel draws it again when it has come to rest. */
  redrawSoon(): void {
    this.restsAt = Math.min(this.restsAt, clock.now + REST);
  }

  /** To be called several times a second. */
  show(): void {
    const { level } = this;
    const open = level.openMoves();
    const known = JSON.stringify(open.map(({ row, boxes }) => [row.boxes[0], row.step, this.leftOf(row), ...boxes]));
    if (known !== this.known) {
      this.known = known;
      this.restsAt = clock.now + REST;
      this.mark(open);
      this.panel?.show(this.cardsOf(open));
    } else if (clock.now >= this.restsAt) {
      this.restsAt = Number.POSITIVE_INFINITY;
      this.panel?.show(this.cardsOf(open));
    }
    this.lesson ??= open.find(({ row, boxes }) => boxes.length > 1 && isGathered(row) && this.level.ledger.used(row))?.row;
    const { urged } = this;
    const isDue = (move: OpenMove) => clock.now - this.since >= this.patienceFor(move);
    const next = open.some(({ row }) => row === urged?.row) ? urged : open.find(isDue);
    // the hand would begin where the thing is carried, and not where it lies
    const due = next?.boxes.some(name => level.isAway(level.nodeOf(name))) ? undefined : next;
    if (due?.row === this.acted) return;
    this.rest();
    if (due) this.act(due);
  }

  /**
   * Something can't be done yet, or not so. What was hit shakes its head, words say why, and what has to come first hops. A thing whose
   * turn it is hops itself when it was touched in a wrong way. How it is done is shown by the hand: a stroke at once, all else to whom
   * the first answer didn't help.
   */
  refuse(box: Name, hit: Node): void {
    const { level } = this;
    const open = level.nextMoves();
    const cause = causeOf(level, box, hit, open);
    const due = cause?.move ?? open[0];
    const isSaid = box === this.refused.box && clock.now - this.refused.at < ANSWER;
    if (isSaid || (hit === level.nodeOf(box) && !due)) return;
    const isAgain = due?.row === this.refused.due;
    this.refused = { box, at: clock.now, due: due?.row };
    void level.playRemoteSound(AUDIO_URL.PULLDOWN_WOOD, false, 0.5);
    if (due) this.panel?.pulse();
    const isItsTurn = due?.boxes.includes(box);
    const hop = [30, 0, 12];
    if (isItsTurn && hit === level.nodeOf(box)) {
      this.urged = { row: due.row, boxes: [box] };
      for (const node of this.seenOf(hit)) void nudge(node, 'nudgeY', hop);
      return;
    }
    for (const node of this.seenOf(hit)) void nudge(node, 'nudgeX', [12, -12, 8, -8]);
    if (cause?.words) this.say(cause.move, bubble(cause.words), hit, 1.2 + 0.15 * cause.words.length);
    if (!due) return;
    if (isAgain || (!isItsTurn && !OBVIOUS.includes(gestureOf(due.row.move)))) this.urged = due;
    const goal = isItsTurn ? placesOf(level, this.goalsOf(due.row))[0] : undefined;
    for (const node of this.seenOf(goal ?? level.nodeOf(due.boxes[0]))) void nudge(node, 'nudgeY', [0, 0, 0, 0, ...hop]);
  }

  /** Asks for a move over a thing, for so many seconds or until the move is made. */
  private say({ row }: OpenMove, said: Sign, thing: Node, seconds: number): void {
    const { level } = this;
    const layer = level.findNode('guideHand')?.parent ?? level.node;
    const { x, y, width, height } = frameOf(thing);
    const place = layer.toLocal({ x: x + width / 2, y: y + height });
    const side = LEVEL.width / 2 - said.width / 2;
    this.said?.destroy();
    this.said = said;
    this.asked = row;
    layer.addChild(said);
    said.position = { x: Math.max(-side, Math.min(side, place.x)), y: Math.min(LEVEL.top, place.y) };
    popUp(said);
    void tween<Node>(said).delay(seconds).to(0.15, { opacity: 0 }).start();
  }

  /** The outermost pictures of a thing; those at its place, if it has none or is hidden. */
  private seenOf(node: Node): Node[] {
    const pictures = node.isShown && picturesIn(node).length ? [node] : picturesAt(this.sceneNode, frameOf(node));
    return pictures.filter(picture => !pictures.some(other => other !== picture && [...other.all()].includes(picture)));
  }

  private patienceFor({ row, boxes }: OpenMove): number {
    const { move } = row;
    if (row === this.lesson && boxes.length > 1) return LESSON;
    const wanted = move.guide ?? this.scene.guide ?? (OBVIOUS.includes(gestureOf(move)) ? Number.POSITIVE_INFINITY : PATIENCE);
    return typeof wanted === 'number' ? wanted : wanted ? 0 : Number.POSITIVE_INFINITY;
  }

  private mark(open: OpenMove[]): void {
    const marked = new Set<Name>();
    for (const old of this.chevrons.splice(0)) old.destroy();
    for (const { row, boxes } of open) {
      const gesture = gestureOf(row.move);
      if (gesture === 'drop' || isPress(gesture) || row.move.guide === false) continue;
      for (const name of boxes) {
        // of several strokes on one box the first is shown
        if (marked.has(name)) continue;
        marked.add(name);
        const sign = chevrons(gesture);
        const box = this.level.nodeOf(name);
        box.addChild(sign);
        // a small thing is still seen below it
        sign.scale = Math.min(1, Math.min(box.width, box.height) / 160);
        sign.worldPosition = centreOf(box.worldBox());
        this.chevrons.push(sign);
      }
    }
  }

  /** Things that go to one target share its card, unless one shuts out the others. */
  private cardsOf(open: OpenMove[]): Card[] {
    const cards = new Map<string, Card>();
    // what is under way has no step of its own, such as the cuts of what lies on a board
    const urgency = ({ row }: OpenMove) => (row.move.optional ? 2 : Math.sign(row.step));
    for (const { row, boxes } of [...open].sort((a, b) => urgency(a) - urgency(b))) {
      const { picture } = row.move;
      if (picture === false) continue;
      const gesture = gestureOf(row.move);
      const goals = this.goalsOf(row);
      const [thing, ...goal] = eachName(picture);
      const once = !thing || row.boxes.includes(thing) ? this.thingsOf(row, boxes) : [this.sceneOf(thing)];
      const again = row.boxes.length === 1 ? Array.from({ length: this.leftOf(row) }, () => row.boxes[0]) : boxes;
      // several things or targets are counted themselves
      const times = row.boxes.length > 1 || row.move.takes || (goals && goals.length > 1) ? 1 : again.length;
      const things = goals ? Array.from({ length: times }, () => once).flat() : once;
      const shown = goal.length ? goal : goals;
      const key = `${gesture} ${goals ?? boxes}`;
      const isSingle = !this.level.canFollow(row, again);
      const known = cards.get(key);
      if (known && (known.isSingle || isSingle)) continue;
      const card = known ?? { things: [], gesture, targets: shown?.map(name => this.sceneOf(name)), times };
      card.things.push(...(isSingle && boxes.length > 1 ? things.slice(0, 1) : things));
      card.isSingle = isSingle;
      cards.set(key, card);
    }
    return [...cards.values()];
  }

  /** What is carried or pressed stands alone, a tool with the things that it takes. What is stroked is shown with all that lies there. */
  private thingsOf(row: Row, boxes: Name[]): Node[][] {
    const { level } = this;
    const { move } = row;
    const gesture = gestureOf(move);
    const isFull = move.takes && heldBy(level, move, level.nodeOf(boxes[0]));
    const taken = isFull ? [] : eachName(move.takes);
    const there = taken.filter(name => level.nodeOf(name).isShown && !level.ledger.isGone(name)).slice(0, this.leftOf(row));
    if (gesture !== 'drop' && !isPress(gesture)) return boxes.map(name => this.sceneOf(name));
    return [...boxes, ...(there.length ? there : taken.slice(0, 1))].map(name => this.lookOf(name, row));
  }

  /** How many of its moves the player still has to make. */
  private leftOf(row: Row): number {
    const wanted = row.move.wanted?.(this.level, row.boxes[0]);
    return typeof wanted === 'number' ? wanted : Math.max(1, row.times - this.level.ledger.used(row));
  }

  /** Its next target, or all that still wait for their thing. */
  private goalsOf(row: Row): Name[] | undefined {
    if (!row.move.on) return undefined;
    const all = eachName(row.move.on);
    const places = freePlaces(this.level, row);
    const free = all.filter(name => placesOf(this.level, name).some(place => places.includes(place)));
    return (free.length ? free : all).slice(0, this.leftOf(row));
  }

  private get sceneNode(): Node {
    const { level } = this;
    return level.findNode(`scene${level.plan.scenes.indexOf(this.scene) + 1}`) ?? level.node;
  }

  /** All that is seen at a place, or a picture that is only seen here, or in the hand. */
  private sceneOf(names: Names): Node[] {
    const { level } = this;
    const node = level.nodeOf(holderOf(eachName(names)[0]));
    const isThere = node.isShown && !level.isAway(node) && !level.isAway(node.parent!);
    const own = isThere ? [] : picturesIn(node);
    return own.length ? own : picturesAt(this.sceneNode, this.placeOf(names));
  }

  /** A box without a picture lies over what it stands for. What it carries hangs in it. */
  private lookOf(name: Name, row?: Row): Node[] {
    const thing = this.level.findNode(row?.move.carry ?? name, { box: name, nth: 0 }) ?? this.level.nodeOf(name);
    const own = picturesIn(thing);
    return own.length ? own : picturesAt(this.sceneNode, this.placeOf(name));
  }

  /** Where the first of these lies that has room, at least as large as a thumb. */
  private placeOf(names: Names): Rect {
    const [place = this.level.nodeOf(holderOf(eachName(names)[0]))] = placesOf(this.level, names);
    const box = frameOf(place);
    const { x, y } = centreOf(box);
    const [width, height] = [Math.max(100, box.width), Math.max(100, box.height)];
    return { x: x - width / 2, y: y - height / 2, width, height };
  }

  private rest(): void {
    const { offer, put } = this.acted?.move ?? {};
    if (offer) void this.level.play(put);
    this.acted = undefined;
    this.hand?.rest();
  }

  private act({ row, boxes: [name, ...others] }: OpenMove): void {
    const goals = this.goalsOf(row);
    const { offer } = row.move;
    const middleOf = (names: Names) => centreOf(this.placeOf(names));
    this.acted = row;
    void this.hand?.act(async () => {
      if (offer) await this.level.play([offer]);
      return {
        gesture: gestureOf(row.move),
        start: middleOf(name),
        carry: goals && {
          goal: middleOf(goals),
          pictures: this.lookOf(name, row),
          past: row === this.lesson ? others.map(middleOf) : [],
        },
      };
    });
  }
}

/** Draws a node off its place, in steps of 0.08 seconds, and then there again. */
async function nudge(node: Node, way: 'nudgeX' | 'nudgeY', steps: number[]): Promise<void> {
  const moving = tween(node);
  for (const units of [...steps, 0]) moving.to(0.08, { [way]: units }, ease.sineInOut);
  await moving.start();
  node[way] = 0;
}
