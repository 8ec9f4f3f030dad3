import { centreOf, clock, ease, type Node, type Point, type Rect, stopTweens, tween } from '../../../engine/index.ts';
import type { KitLevel } from './KitLevel.ts';
import { boxOf, copyOf, picturesAt, picturesIn } from './looks.ts';
import { gestureOf } from './moves.ts';
import { type Card, NextPanel } from './NextPanel.ts';
import { eachName, holderOf } from './names.ts';
import type { Gesture, Name, Names, Scene } from './Plan.ts';
import type { Row } from './Steps.ts';
import { chevrons, type Sign } from './signs.ts';

/** A move whose turn it is, with those of its boxes that are there. */
export interface OpenMove {
  row: Row;
  boxes: Name[];
}

/** Seconds without progress after which a hand acts out what a picture can't tell. */
const PATIENCE = 5;
/** Seconds that most fades and glides take at most. */
const REST = 0.5;
const OBVIOUS: readonly Gesture[] = ['drop', 'tap', 'touch'];
const WAYS: Partial<Record<Gesture, Point>> = { up: { x: 0, y: 150 }, down: { x: 0, y: -150 }, left: { x: -150, y: 0 } };
const ASIDE: Point = { x: 150, y: 0 };
/** From the tip of the finger to the middle of the hand. */
const TIP: Point = { x: 10, y: -56 };

/** Shows the player what he can do: chevrons on boxes that are stroked, the panel of the next moves, and a hand that acts one out. */
export class Guide {
  private scene: Scene = {};
  private panel?: NextPanel;
  private known = '';
  /** By then what fades or glides has come to rest, and is drawn again. */
  private restsAt = 0;
  private chevrons: Sign[] = [];
  /** When the last move was accepted or its result was over. */
  private since = 0;
  private acted?: Row;
  private ghost?: Sign;

  constructor(private readonly level: KitLevel) {}

  private get hand(): Node | undefined {
    return this.level.dict.guideHand;
  }

  enter(scene: Scene): void {
    this.scene = scene;
    this.panel = scene.next ? new NextPanel(this.level.nodeOf(scene.next), this.hand) : undefined;
  }

  /** Something has happened: all is shown anew, and the hand waits again. */
  progress(): void {
    this.since = clock.now;
    this.known = '';
    this.rest();
  }

  /** To be called several times a second. */
  show(open: OpenMove[]): void {
    const known = JSON.stringify(open.map(({ row, boxes }) => [row.boxes[0], row.step, ...boxes]));
    if (known !== this.known) {
      this.known = known;
      this.restsAt = clock.now + REST;
      this.mark(open);
      this.panel?.show(this.cardsOf(open));
    } else if (clock.now >= this.restsAt) {
      this.restsAt = Number.POSITIVE_INFINITY;
      this.panel?.show(this.cardsOf(open));
    }
    const due = open.find(({ row }) => clock.now - this.since >= this.patienceFor(row));
    if (due?.row === this.acted) return;
    this.rest();
    if (due) void this.act(due);
  }

  private patienceFor({ move }: Row): number {
    const wanted = move.guide ?? this.scene.guide ?? (OBVIOUS.includes(gestureOf(move)) ? Number.POSITIVE_INFINITY : PATIENCE);
    return typeof wanted === 'number' ? wanted : wanted ? 0 : Number.POSITIVE_INFINITY;
  }

  private mark(open: OpenMove[]): void {
    for (const old of this.chevrons.splice(0)) old.destroy();
    for (const { row, boxes } of open) {
      if (OBVIOUS.includes(gestureOf(row.move)) || ['hold', 'double'].includes(gestureOf(row.move))) continue;
      for (const name of boxes) {
        const sign = chevrons(gestureOf(row.move)),
          box = this.level.nodeOf(name);
        box.addChild(sign);
        sign.worldPosition = centreOf(box.worldBox());
        this.chevrons.push(sign);
      }
    }
  }

  /** Things that go to one target share its card. */
  private cardsOf(open: OpenMove[]): Card[] {
    const cards = new Map<string, Card>();
    for (const { row, boxes } of open) {
      const { move } = row,
        { on, takes, picture } = move;
      if (picture === false) continue;
      const gesture = gestureOf(move),
        [thing, goal = on] = eachName(picture),
        things = thing ? [this.lookOf(thing)] : [...boxes, ...eachName(takes).slice(0, 1)].map(name => this.lookOf(name, row)),
        key = `${gesture} ${on ?? boxes}`,
        card = cards.get(key);
      if (card) card.things.push(...things);
      else cards.set(key, { things, gesture, target: goal ? picturesAt(this.sceneNode, this.placeOf(goal)) : undefined });
    }
    return [...cards.values()];
  }

  private get sceneNode(): Node {
    return this.level.nodeOf(`scene${this.level.plan.scenes.indexOf(this.scene) + 1}`);
  }

  /** A box without a picture lies over what it stands for. */
  private lookOf(name: Name, row?: Row): Node[] {
    const thing = this.level.nodeOf(row?.move.carry ?? name, { box: name, nth: 0 }),
      own = picturesIn(thing);
    return own.length ? own : picturesAt(this.sceneNode, this.placeOf(name));
  }

  /** Where the first of these lies, at least as large as a thumb. */
  private placeOf(names: Names): Rect {
    const node = this.level.nodeOf(holderOf(eachName(names)[0])),
      pictures = picturesIn(node),
      box = pictures.length ? boxOf(pictures) : node.worldBox(),
      { x, y } = centreOf(box),
      [width, height] = [Math.max(100, box.width), Math.max(100, box.height)];
    return { x: x - width / 2, y: y - height / 2, width, height };
  }

  private rest(): void {
    this.acted = undefined;
    this.ghost?.destroy();
    if (!this.hand) return;
    stopTweens(this.hand);
    this.hand.active = false;
  }

  /** Acts the move out, again and again: on a box that is there, to the target, along the stroke. */
  private async act({ row, boxes }: OpenMove): Promise<void> {
    const { hand } = this,
      { on } = row.move,
      gesture = gestureOf(row.move),
      [name] = boxes;
    if (!hand) return;
    this.acted = row;
    while (this.acted === row && hand.isValid) {
      const start = centreOf(this.placeOf(name)),
        way = WAYS[gesture] ?? ASIDE,
        goal = on ? centreOf(this.placeOf(on)) : { x: start.x + way.x, y: start.y + way.y };
      const there = (point: Point) => hand.parent!.toLocal({ x: point.x + TIP.x, y: point.y + TIP.y });
      Object.assign(hand, { ...there(start), scale: 1, opacity: 0, active: true });
      const acting = tween(hand).to(0.2, { opacity: 255 }).to(0.2, { scale: 0.85 }),
        ghost = on ? this.haunt(hand, this.lookOf(name, row), start) : undefined;
      if (gesture === 'hold') acting.delay(1);
      else if (gesture === 'double') acting.to(0.1, { scale: 1 }).to(0.1, { scale: 0.85 });
      else if (ghost)
        acting.together(tween(hand).to(0.8, there(goal), ease.sineInOut), tween(ghost).to(0.8, hand.parent!.toLocal(goal), ease.sineInOut));
      else if (gesture !== 'tap' && gesture !== 'touch') acting.to(0.5, there(goal), ease.sineInOut);
      await acting.to(0.15, { scale: 1 }).to(0.2, { opacity: 0 }).delay(0.4).start();
      ghost?.destroy();
    }
  }

  /** The hand takes a faint copy of the thing along. */
  private haunt(hand: Node, pictures: Node[], start: Point): Sign | undefined {
    if (!pictures.length) return undefined;
    const ghost = copyOf(pictures),
      parent = hand.parent!;
    parent.insertChild(ghost, parent.children.indexOf(hand));
    ghost.position = parent.toLocal(start);
    ghost.opacity = 150;
    this.ghost = ghost;
    return ghost;
  }
}
