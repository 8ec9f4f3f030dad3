import { type Node, type Size, Sprite, type Tween, tween } from '../../../engine/index.ts';
import { gestures, isPress } from './gestures.ts';
import { copyOf, lookAlike } from './looks.ts';
import type { Gesture } from './Plan.ts';
import { amount, arrow, divider, emptyPlace, rings, Sign, strip } from './signs.ts';

/** What the player can do next, in pictures: things, how they are touched, and where they go. */
export interface Card {
  things: Node[][];
  gesture: Gesture;
  target?: Node[];
  /** Another move comes between two of these, so their number would mislead. */
  isSingle?: boolean;
}

interface Drawn {
  sign: Sign;
  /** The same again, behind the one before. */
  isSame?: boolean;
}

/** Room around the cards, and between two of them. */
const EDGE = 26,
  GAP = 40;
/** Different things on one card, and on each of several, so that they can be told apart; the others come when these are used up. */
const MOST = 4,
  MOST_OF_SEVERAL = 2;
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

  /** @param hand its picture stands for taps */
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
    const room = this.strip ? { width: this.size.width - 2 * EDGE, height: this.size.height - 44 } : this.size;
    let x = 0;
    for (const [i, card] of cards.entries()) {
      if (i) {
        const line = Object.assign(divider(0.8 * room.height), { x: x - 5 + GAP / 2 });
        this.cards.addChild(line);
        x += GAP;
      }
      for (const { sign, isSame } of this.draw(card, room.height, cards.length > 1 ? MOST_OF_SEVERAL : MOST)) {
        const width = sign.width * sign.scale;
        if (isSame) x -= 10 + 0.6 * width;
        sign.x = x + width / 2;
        this.cards.addChild(sign);
        x += width + 10;
      }
    }
    const width = x - 10,
      scale = Math.min(1, room.width / width);
    Object.assign(this.cards, { scale, x: (-width * scale) / 2 });
    if (this.strip) strip(this.strip, { width: Math.max(220, width * scale + 2 * EDGE), height: this.size.height });
  }

  pulse(): void {
    const { place, scale } = this;
    void tween(place)
      .to(0.15, { scale: 1.12 * scale })
      .to(0.25, { scale })
      .start();
  }

  /** Without anything to do the strip or the bubble goes, but short results don't make it flicker. */
  private fade(isEmpty: boolean): void {
    this.isEmpty = isEmpty;
    this.fading?.stop();
    this.fading = tween(this.strip ? this.place : this.place.parent!)
      .delay(isEmpty ? 0.4 : 0)
      .to(0.2, { opacity: isEmpty ? 0 : 255 });
    void this.fading.start();
  }

  private draw({ things, gesture, target, isSingle }: Card, height: number, most: number): Drawn[] {
    const small = (pictures: Node[]) => copyOf(pictures, { width: 1.4 * height, height }),
      kinds: { pictures: Node[]; count: number }[] = [];
    for (const pictures of things.filter(pictures => pictures.length)) {
      const same = kinds.find(kind => lookAlike(pictures, kind.pictures));
      if (same) same.count++;
      else kinds.push({ pictures, count: 1 });
    }
    const signs: Drawn[] = kinds
      .slice(0, most)
      .flatMap(({ pictures, count }) => [{ sign: small(pictures) }, ...(count > 1 && !isSingle ? [{ sign: amount(count) }] : [])]);
    if (isPress(gesture)) return [...signs, ...this.drawHand(gesture, height)];
    const way = arrow(gesture);
    way.scale = (0.55 * height) / way.height;
    if (!target) return [...signs, { sign: way }];
    const place = target.length ? small(target) : emptyPlace();
    if (!target.length) place.scale = (0.8 * height) / place.height;
    return [...signs, { sign: way }, { sign: place }];
  }

  /** One hand taps, two tap twice; rings spread from one that stays. */
  private drawHand(gesture: Gesture, height: number): Drawn[] {
    const { hand } = this;
    if (!hand) return [];
    const draw = () => {
      const sign = copyOf([hand], { width: height, height: 0.7 * height });
      // it may just have faded away over the scene
      for (const picture of sign.children) picture.opacity = 255;
      return sign;
    };
    const sign = draw();
    if (gestures[gesture].stays) sign.insertChild(rings(), 0);
    return [{ sign }, ...(gestures[gesture].taps > 1 ? [{ sign: draw(), isSame: true }] : [])];
  }
}
