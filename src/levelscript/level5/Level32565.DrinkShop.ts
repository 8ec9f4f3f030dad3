import type { Objection } from '../common/kit/freeMoves.ts';
import { JellyPot } from './Level32565.JellyPot.ts';

/** What a drink consists of. */
export const CupItem = {
  drinkstraw: 1,
  /** Mango, strawberry, dragon fruit, pineapple, kiwi and banana. */
  fruit1: 1001,
  fruit2: 1002,
  fruit3: 1003,
  fruit4: 1004,
  fruit5: 1005,
  fruit6: 1006,
  sago: 1007,
  /** Yoghurt. */
  suannai: 1008,
} as const;
const { drinkstraw, fruit1, fruit2, fruit4, fruit5, fruit6, suannai } = CupItem;

/** The jelly of a fruit has its number and so much more. */
export const JELLY = 1000;
/** Only these give juice. */
const matchFruits: readonly number[] = [fruit2, fruit4, fruit5, fruit6];

const isJelly = (item: number): boolean => item > fruit1 + JELLY;
const isFruit = (item: number): boolean => item >= fruit1 && item <= fruit6;

/** What brings the jelly further that the customer wants. */
type Turn =
  | 'open'
  | 'water'
  | 'scoop'
  | 'powder'
  | 'fruit'
  | 'squeeze'
  | 'close'
  | 'boil'
  | 'cut'
  | 'lift'
  | 'serve'
  | 'emptySpoon'
  | 'throwAway'
  | 'wait';

/** What lies in the cup, the pot, the squeezer and the spoon, and what may come into them. */
export class DrinkShop {
  /** In the order in which it went in. */
  cup: number[] = [];
  pot = new JellyPot();
  spoon: 'empty' | 'powder' | 'jelly' = 'empty';
  /** In the spoon. The pot may hold another one meanwhile. */
  jelly = 0;
  /** The fruit on the squeezer, or 0. */
  squeezer = 0;
  private served = 0;
  /** What the customer wants: nothing any more when he has got it. */
  private order: number[];

  /** @param orders what each customer wants, in an order in which it can go into a cup */
  constructor(private readonly orders: number[][]) {
    this.order = orders[0] ?? [];
  }

  /** The last one has got his drink: all begins anew for the next customer. */
  welcome(): void {
    this.order = this.orders[++this.served] ?? [];
    this.pot = new JellyPot();
    this.emptySpoon();
    this.emptySqueezer();
  }
  /** The customer takes the drink, whatever he thinks of it. */
  handOver(): void {
    if (this.isRight) this.order = [];
    this.emptyCup();
  }

  add(item: number): void {
    this.cup.push(item);
  }
  emptyCup(): void {
    this.cup = [];
  }
  fillSpoon(content: 'powder' | 'jelly'): void {
    this.spoon = content;
    this.jelly = this.pot.fruit + JELLY;
  }
  emptySpoon(): void {
    this.spoon = 'empty';
  }
  layOnSqueezer(fruit: number): void {
    this.squeezer = fruit;
  }
  emptySqueezer(): void {
    this.squeezer = 0;
  }

  private get toppings(): number[] {
    return this.cup.filter(item => item !== drinkstraw && item !== suannai);
  }
  /** The next thing that the customer's drink still needs. */
  private get wanted(): number | undefined {
    const missing = this.order.filter(item => !this.cup.includes(item));
    // sago or jelly on the last fruit would keep it out
    return missing.includes(suannai) && !missing.some(isFruit) ? suannai : missing[0];
  }

  wants(item: number): boolean {
    return !this.isSpoilt && this.wanted === item;
  }
  get isRight(): boolean {
    return !this.isWrong && this.wanted === undefined;
  }
  private get isWrong(): boolean {
    return this.cup.some(item => !this.order.includes(item));
  }
  /** All fruit is in it, and no yoghurt can come on top any more. */
  get isUpsideDown(): boolean {
    return !this.isWrong && this.wanted === suannai && this.notYoghurt() !== undefined;
  }
  /** Nothing makes the cup right any more. */
  get isSpoilt(): boolean {
    return this.isWrong || this.isUpsideDown;
  }

  notInCup(item: number): Objection {
    if (this.cup.includes(item)) return '一份就够了';
    return item !== drinkstraw && this.toppings.length >= 4 ? '杯子装满了' : undefined;
  }
  /** It needs mango, or three things with a fruit on top. */
  notYoghurt(): Objection {
    const { toppings } = this;
    if (this.cup.includes(suannai)) return '一份就够了';
    if (toppings.includes(fruit1)) return undefined;
    if (toppings.length < 3) return this.order.includes(fruit1) ? '先放芒果' : '先放三种料';
    return isFruit(toppings.at(-1)!) ? undefined : '最上面要放水果';
  }

  get next(): Turn | undefined {
    const { pot, spoon, wanted = 0 } = this;
    const fruit = wanted - JELLY;
    if (!isJelly(wanted) || this.isSpoilt) return undefined;
    if (spoon === 'jelly') return this.jelly === wanted ? 'serve' : 'emptySpoon';
    if (pot.isOn && pot.fruit !== fruit) return 'throwAway';
    if (pot.isHot) {
      if (!pot.isOpen) return 'open';
      if (!pot.isCut) return pot.isSet ? 'cut' : 'wait';
      return 'lift';
    }
    if (pot.isOn) return 'wait';
    if (pot.fruit === fruit) return pot.isOpen ? 'close' : 'boil';
    if (!pot.isOpen) return 'open';
    if (!pot.hasWater) return 'water';
    if (!pot.hasPowder) return spoon === 'powder' ? 'powder' : 'scoop';
    return this.squeezer ? 'squeeze' : 'fruit';
  }
  /** Whether the fruit is to be squeezed now. */
  wantsJuiceOf(fruit: number): boolean {
    return this.next === 'fruit' && this.order.includes(fruit + JELLY);
  }

  notOnSqueezer(fruit: number): Objection {
    if (!matchFruits.includes(fruit)) return '这种水果不能榨汁';
    return this.squeezer ? '先挤出果汁' : undefined;
  }
  notSqueezed(): Objection {
    return this.squeezer ? this.pot.notSqueezed() : '先放水果';
  }
  squeeze(): void {
    this.pot.fruit = this.squeezer;
    this.squeezer = 0;
  }

  /** With powder, of which the pot takes one spoonful. */
  notFilled(): Objection {
    if (this.spoon !== 'empty') return '勺子满了';
    return this.pot.hasPowder ? '一勺就够了' : undefined;
  }
  /** Powder goes into the pot, and with an empty spoon jelly comes out. */
  notOverPot(): Objection {
    if (this.spoon === 'jelly') return this.next === 'emptySpoon' ? '先倒掉勺子里的果冻' : '放进杯子里';
    return this.spoon === 'powder' ? this.pot.notPowdered() : this.pot.notScooped();
  }
  notServed(): Objection {
    return this.spoon === 'jelly' ? this.notInCup(this.jelly) : '先舀果冻';
  }
}
