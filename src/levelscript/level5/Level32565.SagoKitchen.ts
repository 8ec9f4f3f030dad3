import type { Objection } from '../common/kit/freeMoves.ts';

/** Where the pot is and what it holds, in the order of cooking. */
type Pot =
  /** Empty, on the stove. */
  | 'normal'
  | 'inChannel'
  | 'putWater'
  /** On the stove again, not hot yet. */
  | 'water'
  | 'boilHot'
  | 'sagoBoil'
  | 'sagoBoilPourWater'
  | 'sagoAddColdWater'
  | 'sagoColdWaterBoil'
  | 'spoiled';

/** What brings the player further. */
type Turn =
  'carryPot' | 'openTap' | 'turnSwitch' | 'scoop' | 'addSago' | 'cover' | 'uncover' | 'carryBowl' | 'addColdWater' | 'throwAway' | 'wait';

/** Sago boils, rests under the lid, is cooled with cold water and boils once more. Whoever hurries spoils it. */
export class SagoKitchen {
  pot: Pot = 'normal';
  /** In the pot: not at all, in time, or before the water boiled. */
  sago: 'none' | 'normal' | 'early' = 'none';
  bowl: 'none' | 'inChannel' | 'water' = 'none';
  /** The stove burns once: turned off it stays so. */
  cooker: 'normal' | 'open' | 'close' = 'normal';
  isSpoonFull = false;
  isCovered = false;
  private wasCovered = false;
  /** Grows when the pot is emptied. */
  batch = 0;

  get next(): Turn {
    switch (this.pot) {
      case 'normal':
        // a bowl in the sink is in the way
        return this.bowl === 'inChannel' ? 'openTap' : 'carryPot';
      case 'putWater':
        return 'carryPot';
      case 'inChannel':
        return 'openTap';
      case 'water':
      case 'boilHot':
        if (this.sago === 'early') return 'throwAway';
        if (this.sago === 'normal') return this.bowlTurn ?? 'wait';
        if (this.cooker === 'normal') return 'turnSwitch';
        if (!this.isSpoonFull) return 'scoop';
        return this.pot === 'boilHot' ? 'addSago' : 'wait';
      case 'sagoBoil':
        if (this.isCovered) return 'uncover';
        return this.wasCovered ? 'carryPot' : 'cover';
      case 'sagoBoilPourWater':
        return this.bowlTurn ?? 'addColdWater';
      case 'sagoAddColdWater':
        return 'wait';
      case 'sagoColdWaterBoil':
        return this.isCovered ? 'uncover' : 'turnSwitch';
      default:
        return 'throwAway';
    }
  }
  private get bowlTurn(): Turn | undefined {
    return { none: 'carryBowl' as const, inChannel: 'openTap' as const, water: undefined }[this.bowl];
  }

  /** It has boiled in cold water, and nothing burns any more. */
  get isDone(): boolean {
    return this.pot === 'sagoColdWaterBoil' && this.cooker !== 'open';
  }

  notSwitched(): Objection {
    if (this.cooker === 'close') return '已经关火了';
    return this.cooker === 'open' && this.pot !== 'sagoColdWaterBoil' ? '还没煮好' : undefined;
  }
  /** With all cooked, one touch is enough. */
  turnSwitch(): void {
    this.cooker = this.pot === 'sagoColdWaterBoil' ? 'close' : 'open';
  }

  /** Empty it goes into the sink; hot water is poured away there. */
  notInSink(): Objection {
    if (this.isCovered) return '先打开锅盖';
    switch (this.pot) {
      case 'normal':
        return this.bowl === 'inChannel' ? '先给碗接满水' : undefined;
      case 'inChannel':
        return '打开水龙头';
      case 'putWater':
        return '放到炉子上';
      case 'sagoBoil':
        return undefined;
      case 'boilHot':
        return this.sago === 'none' ? '先放西米' : '还没煮好';
      case 'sagoBoilPourWater':
        return '加一碗冷水';
      case 'sagoColdWaterBoil':
        return '煮好了，按一下开关';
      case 'spoiled':
        return '煮坏了，倒掉吧';
      default:
        return '还没煮好';
    }
  }
  /** Sago that never rested under the lid is still hard. */
  carryToSink(): void {
    if (this.pot === 'normal') this.pot = 'inChannel';
    else this.pot = this.wasCovered ? 'sagoBoilPourWater' : 'spoiled';
  }

  notFilled(): Objection {
    if (this.pot === 'inChannel' || this.bowl === 'inChannel') return undefined;
    return this.pot === 'putWater' ? '水满了' : '水池里是空的';
  }

  notAdded(): Objection {
    if (this.sago !== 'none') return '一勺就够了';
    if (!this.isSpoonFull) return '先舀西米';
    return this.pot === 'water' || this.pot === 'boilHot' ? undefined : '先烧一锅水';
  }
  addSago(): void {
    this.isSpoonFull = false;
    this.sago = this.pot === 'boilHot' ? 'normal' : 'early';
  }

  /** A lid that comes while it still heats up is welcome. */
  notCovered(): Objection {
    if (this.sago === 'none') return '先放西米';
    return this.pot === 'sagoBoilPourWater' || this.next === 'throwAway' ? '现在不用盖' : undefined;
  }
  uncover(): void {
    this.isCovered = false;
    this.wasCovered = true;
  }

  notInSinkBowl(): Objection {
    // what was in it is in the pot
    if (this.pot === 'sagoAddColdWater' || this.pot === 'sagoColdWaterBoil') return '现在不用加水';
    if (this.bowl === 'water') return '碗里有水了';
    return this.pot === 'inChannel' ? '先给锅接满水' : undefined;
  }
  notCooled(): Objection {
    if (this.pot === 'normal') return '把锅放到水池里接水';
    if (this.bowl !== 'water') return '先接一碗冷水';
    if (this.pot === 'sagoBoilPourWater') return undefined;
    return this.pot === 'sagoBoil' ? '先倒掉热水' : '现在不用加水';
  }

  notThrownAway(): Objection {
    return this.pot === 'spoiled' || this.sago === 'early' ? undefined : '还能用，别倒掉';
  }
  /** The bowl keeps its water, and the spoon its sago. */
  throwAway(): void {
    this.batch++;
    this.pot = 'normal';
    this.sago = 'none';
    this.wasCovered = false;
  }
}
