import type { Objection } from '../common/kit/freeMoves.ts';

export const seasonings = ['oil', 'cumin', 'sauce', 'chilli'] as const;
export type Seasoning = (typeof seasonings)[number];

/** How often a skewer takes each of them, and what it must have first. */
const rules: Record<Seasoning, { most: number; first?: Seasoning; why?: string }> = {
  oil: { most: 1 },
  cumin: { most: 1, first: 'oil', why: '先刷油' },
  sauce: { most: 1, first: 'cumin', why: '先撒孜然' },
  chilli: { most: 3, first: 'cumin', why: '先撒孜然' },
};
const MOST = 6;

export interface Skewer {
  /** Number of its food. */
  food: number;
  isDone: boolean;
  /** How often it got each seasoning. */
  had: Record<Seasoning, number>;
}

/** Of a seasoning: the first, second or third one on a skewer. */
export interface Helping {
  skewer: Skewer;
  nth: number;
}

/** A whole skewer as one number: 1021 is food 10 with two helpings of chilli, and with sauce. Oil and cumin are on all of them. */
const codeOf = ({ food, had }: Skewer): number => food * 100 + had.chilli * 10 + had.sauce;
const foodOf = (code: number): number => Math.floor(code / 100);
const wantedOn = (code: number): Record<Seasoning, number> => ({
  oil: 1,
  cumin: 1,
  sauce: code % 10,
  chilli: Math.floor(code / 10) % 10,
});

/** The skewers on the grill, in the order in which they were laid there, and what the customer still wants of them. */
export class Grill {
  skewers: Skewer[] = [];
  private served = 0;
  /** The customer has got what he wants, and leaves. */
  private isPleased = false;

  /** @param orders the skewers that each customer wants, as `codeOf` writes them */
  constructor(private readonly orders: number[][]) {}

  lay(food: number): Skewer {
    const skewer: Skewer = { food, isDone: false, had: { oil: 0, cumin: 0, sauce: 0, chilli: 0 } };
    this.skewers.push(skewer);
    return skewer;
  }
  clear(): void {
    this.skewers = [];
  }
  /** All skewers go to the customer. */
  serve(): void {
    this.isPleased = !this.fault;
    this.clear();
  }
  welcome(): void {
    this.served++;
    this.isPleased = false;
  }

  get codes(): number[] {
    return this.skewers.map(codeOf);
  }
  get isDone(): boolean {
    return this.skewers.every(({ isDone }) => isDone);
  }

  notLaid(): Objection {
    return this.skewers.length >= MOST ? '烤架满了，不要的先扔掉' : undefined;
  }
  season(seasoning: Seasoning): Helping[] {
    return this.skewers.filter(skewer => this.canTake(skewer, seasoning)).map(skewer => ({ skewer, nth: ++skewer.had[seasoning] }));
  }
  private canTake({ had }: Skewer, seasoning: Seasoning): boolean {
    const { most, first } = rules[seasoning];
    return had[seasoning] < most && (!first || had[first] > 0);
  }
  notSeasoned(seasoning: Seasoning): Objection {
    const { first, why } = rules[seasoning];
    if (this.skewers.some(skewer => this.canTake(skewer, seasoning))) return undefined;
    if (!this.skewers.length) return '先放上烤串';
    return first && this.skewers.some(({ had }) => !had[first]) ? why : '已经够了';
  }

  /** What the customer misses first, or has too much of. */
  get fault(): Seasoning | 'food' | undefined {
    const order = this.orders[this.served] ?? [];
    const sorted = (values: number[]) => String([...values].sort());
    if (sorted(order.map(foodOf)) !== sorted(this.codes.map(foodOf))) return 'food';
    return seasonings.find(each =>
      this.skewers.some(({ food, had }) => had[each] !== wantedOn(order.find(code => foodOf(code) === food) ?? 0)[each]),
    );
  }

  /** What brings the player further: the number of a food, a seasoning, or the bin when something can't become right any more. */
  get wanted(): number | Seasoning | 'bin' | undefined {
    if (this.isPleased) return undefined;
    const order = this.orders[this.served] ?? [];
    const count = (codes: number[], food: number) => codes.filter(code => foodOf(code) === food).length;
    const wishOf = ({ food }: Skewer) => wantedOn(order.find(code => foodOf(code) === food) ?? 0);
    const isWrong = (skewer: Skewer) =>
      count(this.codes, skewer.food) > count(order, skewer.food) || seasonings.some(each => skewer.had[each] > wishOf(skewer)[each]);
    const missing = order.map(foodOf).find(food => count(order, food) > count(this.codes, food));
    // each shake falls on all of them, so none can catch up with another
    const shakes = new Set([...this.skewers.map(({ had }) => had.chilli), ...(missing ? [0] : [])]);
    if (shakes.size > 1 || this.skewers.some(isWrong)) return 'bin';
    return missing ?? seasonings.find(each => this.skewers.some(skewer => skewer.had[each] < wishOf(skewer)[each]));
  }
}
