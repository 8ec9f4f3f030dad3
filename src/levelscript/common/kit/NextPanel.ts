import { type Node, type Size, Sprite, type Tween, tween } from '../../../engine/index.ts';
import { gestures, isPress } from './gestures.ts';
import { copyOf, lookAlike } from './looks.ts';
import type { Gesture } from './Plan.ts';
import { acting, amount, arrow, divider, emptyPlace, more, Sign, strip, word } from './signs.ts';

/** What the player can do next, in pictures: things, how they are touched, and where they go. */
export interface Card {
  things: Node[][];
  gesture: Gesture;
  targets?: Node[][];
  /** So often the same is done with its one thing. */
  times?: number;
  /** Another move comes between two of these, so their number would mislead. */
  isSingle?: boolean;
}

/** Signs side by side, kind by kind. Where there is no room for all, the last ones are left out. */
interface Kinds {
  shown: Sign[][];
  isShort?: boolean;
}

/** Room around the cards, between two of them, and between two signs. */
const EDGE = 26;
const GAP = 40;
const SPACE = 10;
/** More can't be read at a glance; the others come when these are made. */
const CARDS = 2;
/** On a small phone what is drawn smaller can't be told apart. */
const LEAST_SCALE = 0.75;
/** Opacity of a move that has just been made. */
const DONE = 100;
/** How much it grows when something is refused, but never beyond the sides of the screen. */
const PULSE = 1.12;
const SCREEN = 746;
/** Size of the panel where the prefab gives none. */
const USUAL: Size = { width: 710, height: 130 };

/** Draws cards side by side, on a strip of its own if it doesn't lie in a small picture already, such as a speech bubble. */
export class NextPanel {
  private readonly cards = new Sign();
  private readonly strip?: Sign;
  private readonly size: Size;
  private readonly scale: number;
  private isEmpty = false;
  private fading?: Tween<Node>;

  /** @param hand its picture shows how a thing is touched */
  constructor(
    private readonly place: Node,
    private readonly hand: Node | undefined,
  ) {
    this.size = place.width ? place : USUAL;
    this.scale = place.scale;
    if (!place.parent?.get(Sprite) || place.parent.width >= USUAL.width) {
      this.strip = new Sign();
      place.addChild(this.strip);
    }
    place.addChild(this.cards);
  }

  show(cards: Card[]): void {
    // the last move fades together with what it is drawn on: an empty strip or bubble would look like a riddle
    if (cards.length) for (const old of [...this.cards.children]) old.destroy();
    if (this.isEmpty !== !cards.length) this.fade(!cards.length);
    if (!cards.length) return;
    const room = this.strip ? { width: this.size.width - 2 * EDGE, height: this.size.height - 40 } : this.size;
    const drawn = cards.slice(0, CARDS).map(card => this.draw(card, room.height));
    shorten(drawn, room.width / LEAST_SCALE);
    let x = 0;
    for (const [i, parts] of drawn.entries()) {
      if (i) {
        this.cards.addChild(Object.assign(divider(0.8 * room.height), { x: x + (GAP - SPACE) / 2 }));
        x += GAP;
      }
      for (const sign of parts.flatMap(signsOf)) {
        const width = sign.width * sign.scale;
        sign.x = x + width / 2;
        this.cards.addChild(sign);
        x += width + SPACE;
      }
    }
    const width = x - SPACE;
    const scale = Math.min(1, room.width / width);
    Object.assign(this.cards, { scale, x: (-width * scale) / 2 });
    if (!this.strip) return;
    this.strip.width = Math.max(220, width * scale + 2 * EDGE);
    strip(this.strip, { width: this.strip.width, height: this.size.height });
  }

  /** At the end of a scene its tick lies here. */
  leave(): void {
    this.fading?.stop();
    this.fading = tween(this.faded).to(0.2, { opacity: 0 });
    void this.fading.start();
  }

  pulse(): void {
    const { place, scale } = this;
    const most = this.strip ? SCREEN / this.strip.width : Infinity;
    void tween(place)
      .to(0.15, { scale: Math.min(PULSE * scale, most) })
      .to(0.25, { scale })
      .start();
  }

  /** With what it is drawn on. */
  private get faded(): Node {
    return this.strip ? this.place : this.place.parent!;
  }

  /** What is done turns pale, lest it reads as one more move, and goes later. Short results don't make it flicker. */
  private fade(isEmpty: boolean): void {
    this.isEmpty = isEmpty;
    this.fading?.stop();
    const fading = tween(this.faded);
    this.fading = isEmpty
      ? fading.delay(0.4).to(0.2, { opacity: DONE }).delay(0.6).to(0.2, { opacity: 0 })
      : fading.to(0.2, { opacity: 255 });
    void this.fading.start();
  }

  /** What is touched, how, and where it goes. */
  private draw({ things, gesture, targets, times = 1, isSingle }: Card, height: number): Kinds[] {
    const kindsOf = (all: Node[][]) => kinds(all, { width: 1.4 * height, height }, !isSingle);
    if (targets) {
      const places = targets.flat().length ? kindsOf(targets) : { shown: [[scaled(emptyPlace(), 0.8 * height)]] };
      return [kindsOf(things), { shown: [[scaled(arrow(gesture), 0.55 * height)]] }, places];
    }
    const { word: said } = gestures[gesture];
    const words = [...(said ? [word(said)] : []), ...(times > 1 && !isSingle ? [amount(times)] : [])];
    return [kindsOf(things), { shown: [[...this.drawHand(gesture, height), ...words]] }];
  }

  private drawHand(gesture: Gesture, height: number): Sign[] {
    const { hand } = this;
    if (!hand) return isPress(gesture) ? [] : [scaled(arrow(gesture), 0.55 * height)];
    const picture = copyOf([hand]);
    // it may just have faded away over the scene
    for (const one of picture.children) one.opacity = 255;
    return [scaled(acting(gesture, picture), height)];
  }
}

const scaled = (sign: Sign, height: number): Sign => Object.assign(sign, { scale: height / sign.height });

/** Equal things are drawn once, with their number. */
function kinds(things: Node[][], size: Size, isCounted: boolean): Kinds {
  const found: { pictures: Node[]; count: number }[] = [];
  for (const pictures of things.filter(pictures => pictures.length)) {
    const same = found.find(kind => lookAlike(pictures, kind.pictures));
    if (same) same.count++;
    else found.push({ pictures, count: 1 });
  }
  return { shown: found.map(({ pictures, count }) => [copyOf(pictures, size), ...(count > 1 && isCounted ? [amount(count)] : [])]) };
}

const signsOf = ({ shown, isShort }: Kinds): Sign[] => [...shown.flat(), ...(isShort ? [more()] : [])];

/** Leaves out kinds, with "…" in their place, and then cards, until the others can be read. */
function shorten(cards: Kinds[][], room: number): void {
  const widthOf = (signs: Sign[]) => signs.reduce((sum, sign) => sum + sign.width * sign.scale + SPACE, 0);
  const isTooWide = () => widthOf(cards.flat().flatMap(signsOf)) + (cards.length - 1) * GAP - SPACE > room;
  while (isTooWide()) {
    const [longest] = cards.flat().sort((a, b) => b.shown.length - a.shown.length);
    const isShort = longest.shown.length === 1;
    if (isShort && cards.length === 1) return;
    for (const sign of isShort ? cards.pop()!.flatMap(signsOf) : longest.shown.pop()!) sign.destroy();
    if (!isShort) longest.isShort = true;
  }
}
