import type { Objection } from '../common/kit/freeMoves.ts';

/** What a drink consists of. */
export const ItemType = {
  /** Watermelon, mango, orange, blueberry and pineapple. */
  fruit1: 1,
  fruit2: 2,
  fruit3: 3,
  fruit4: 4,
  fruit5: 5,
  /** Passion fruit. */
  baixiangguo: 6,
  iceCube: 7,
  tea: 8,
  milk: 9,
  drinkStraw: 10,
  cubeSugar: 11,
} as const;
const { fruit3, fruit5, baixiangguo, iceCube, tea, milk, drinkStraw, cubeSugar } = ItemType;

/** The juice of a fruit has its number and so much more. */
export const JUICE = 1000;

/** By their numbers, from 1. */
const NAMES = ['西瓜', '芒果', '橙子', '蓝莓', '菠萝', '百香果', '冰块', '茶', '牛奶', '吸管', '糖'];
const nameOf = (item: number): string => (isJuice(item) ? `${NAMES[item - JUICE - 1]}汁` : NAMES[item - 1]);

const isFruit = (item: number): boolean => item <= fruit5;
const isJuice = (item: number): boolean => item > JUICE;
const isPoured = (item: number): boolean => item === tea || item === milk;
const isDrink = (item: number): boolean => isJuice(item) || isPoured(item);

const count = (items: number[], item: number): number => items.filter(other => other === item).length;

/** What lies in the cup, the machine and the small cup, and what may come into them. */
export class JuiceBar {
  /** In the order in which they were put in. */
  cup: number[] = [];
  jar: number[] = [];
  /** The machine runs. */
  isBlending = false;
  /** Otherwise the jar takes fruit. */
  hasJuice = false;
  isLidOpen = false;
  /** Milk, tea, or 0. */
  smallCup = 0;
  /** Sugar cubes that the machine has blended into the juice. */
  private blended = 0;
  private served = 0;

  constructor(readonly orders: number[][]) {}

  /** The last one has got his drink: all begins anew for the next customer. */
  welcome(): void {
    this.served++;
    this.emptyCup();
    this.emptyJar();
    this.fillSmallCup(0);
    this.turnLid(false);
  }
  /** Somebody still wants a drink. */
  get isOpen(): boolean {
    return this.served < this.orders.length;
  }
  emptyCup(): void {
    this.cup = [];
    this.blended = 0;
  }
  emptyJar(): void {
    this.jar = [];
    this.hasJuice = false;
  }

  fillSmallCup(drink: number): void {
    this.smallCup = drink;
  }
  turnLid(isOpen: boolean): void {
    this.isLidOpen = isOpen;
  }

  private get order(): number[] {
    return this.orders[this.served] ?? [];
  }
  /** Whether the customer wants more of it than the cup has. */
  wants(item: number): boolean {
    return count(this.order, item) > count(this.cup, item);
  }
  /** Whether the drink still has to come out of the machine, and nothing wrong is in there. */
  get wantsJuice(): boolean {
    return this.lacksJuice && !this.isJarWrong;
  }
  /** Whether something has to come into the machine, or out of it. */
  get needsJar(): boolean {
    return this.isJarWrong || (this.wantsJuice && (this.hasJuice || !this.isJarFull));
  }
  private get lacksJuice(): boolean {
    return !this.hasDrink && this.order.some(isJuice);
  }

  // What only the bin can mend: the customer doesn't want it, and it is in the way of what he wants
  get isCupWrong(): boolean {
    return this.isTooMuch(this.cup);
  }
  get isJarWrong(): boolean {
    return this.lacksJuice && this.isTooMuch([...this.cup, ...this.juiced]);
  }
  get isSmallCupWrong(): boolean {
    return this.smallCup > 0 && !this.wants(this.smallCup) && [tea, milk].some(drink => this.wants(drink));
  }
  private isTooMuch(items: number[]): boolean {
    return items.some(item => this.isExtra(items, item));
  }
  private isExtra(items: number[], item: number): boolean {
    return count(items, item) > count(this.order, item);
  }

  /** Why the customer doesn't take the drink, in a few words. */
  get complaint(): Objection {
    const missing = new Set(this.order.filter(item => this.wants(item)).map(nameOf));
    const extra = new Set(this.cup.filter(item => this.isExtra(this.cup, item)).map(nameOf));
    const said = [...(missing.size ? missing : extra)];
    return said.length ? `${missing.size ? '少了' : '多了'}${said.slice(0, 3).join('、')}${said.length > 3 ? '等' : ''}` : undefined;
  }

  /** What the cup was filled with; juice counts as its fruit, mixed juice as the one that colours it in the machine. */
  get drink(): number {
    return (this.cup.filter(isDrink).at(-1) ?? 0) % JUICE;
  }
  get hasDrink(): boolean {
    return this.drink > 0;
  }
  /** How full the cup is, up to 1. Tea or milk poured once fills half of it, and six pieces lift it to the rim. */
  get level(): number {
    if (this.cup.filter(isPoured).length !== 1) return this.hasDrink ? 1 : 0;
    return Math.min(1, 0.5 + (this.solids + count(this.cup, baixiangguo)) / 12);
  }
  /** Whole cubes in the cup. */
  get sugars(): number {
    return count(this.cup, cubeSugar) - this.blended;
  }
  private get solids(): number {
    return this.cup.filter(isFruit).length + this.sugars;
  }
  /** In the machine. */
  get fruits(): number[] {
    return this.jar.filter(isFruit);
  }
  /** The fruit that gives the juice in the machine its colour, or 0. */
  get juice(): number {
    return this.hasJuice ? this.fruits.at(-1)! : 0;
  }
  /** What the machine makes of all that is in there. */
  private get juiced(): number[] {
    return this.jar.map(item => (isFruit(item) ? item + JUICE : item));
  }

  get isJarFull(): boolean {
    return this.fruits.length >= 3;
  }

  notInCup(item: number): Objection {
    const { cup } = this;
    const isThere = cup.includes(item);
    const pieces = cup.filter(isFruit).length - Number(cup.includes(fruit3));
    if (isThere && [iceCube, baixiangguo, drinkStraw].some(single => single === item)) return '一份就够了';
    if (item === drinkStraw) return undefined;
    if (!this.hasDrink) return '先倒饮料';
    if (item === baixiangguo && cup.filter(isPoured).length === 1 && this.solids < 5)
      return this.wants(this.drink) ? '先倒满杯子' : '先放够水果和糖';
    // the first slice of orange sits on the rim
    return isFruit(item) && pieces >= 3 && (item !== fruit3 || isThere) ? '杯子装满了' : undefined;
  }

  notInJar(item: number): Objection {
    if (this.hasJuice) return '先倒出果汁';
    if (!this.isLidOpen) return '先打开盖子';
    const isFull = isFruit(item) ? this.isJarFull : count(this.jar, item) >= 2;
    return isFull ? '已经够了' : undefined;
  }

  notJuiced(): Objection {
    if (this.isBlending) return '正在榨汁';
    if (this.hasJuice) return '果汁好了';
    if (!this.isJarFull) return '先放三块水果';
    return this.isLidOpen ? '先盖上盖子' : undefined;
  }

  /** Out of the machine into the cup. */
  notPoured(): Objection {
    if (!this.hasJuice) return '先榨果汁';
    return this.hasDrink ? '杯子里已经有饮料了' : undefined;
  }
  pourJuice(): void {
    this.cup.push(...this.juiced);
    this.blended = count(this.jar, cubeSugar);
    this.emptyJar();
  }

  /** Out of the small cup into the cup, which takes two of the same. */
  notAdded(): Objection {
    const drinks = this.cup.filter(isDrink);
    if (!this.smallCup) return '先接牛奶或茶';
    if (drinks.length > 1) return '杯子装满了';
    return drinks.every(drink => drink === this.smallCup) ? undefined : '不能混在一起';
  }
  addSmallCup(): void {
    this.cup.push(this.smallCup);
    this.smallCup = 0;
  }
}
