import type { Objection } from '../common/kit/freeMoves.ts';

/** Water, powder and the juice of a fruit boil under the lid, set when it is lifted, and are cut. */
export class JellyPot {
  hasWater = false;
  hasPowder = false;
  /** Whose juice is in it, or 0. */
  fruit = 0;
  /** It was switched on, which happens once. */
  isOn = false;
  /** It has boiled. */
  isHot = false;
  isSet = false;
  isCut = false;

  constructor(public isOpen = false) {}

  notOpened(): Objection {
    return this.isOn && !this.isHot ? '还在煮呢' : undefined;
  }
  notWatered(): Objection {
    return this.hasWater ? '水够了' : undefined;
  }
  notPowdered(): Objection {
    if (!this.hasWater) return '先加水';
    return this.isOpen ? undefined : '先打开锅盖';
  }
  /** Another fruit takes the place of the one before, until the pot is switched on. */
  notSqueezed(): Objection {
    if (!this.hasPowder) return this.hasWater ? '先放果冻粉' : '先加水';
    if (this.isOn) return '已经煮过了';
    return this.isOpen ? undefined : '先打开锅盖';
  }
  notBoiled(): Objection {
    if (!this.fruit) return '先放果汁';
    if (this.isOn) return this.notOpened() ?? '已经煮过了';
    return this.isOpen ? '先盖上锅盖' : undefined;
  }
  /** The lid must be away while the jelly sets, and then it isn't needed any more. */
  notClosed(): Objection {
    return this.isHot ? '不用再盖了' : undefined;
  }
  notCut(): Objection {
    if (this.isSet) return this.isCut ? '已经切好了' : undefined;
    if (this.isHot) return this.isOpen ? '等果冻变硬' : '先打开锅盖';
    return this.isOn ? '还在煮呢' : '先煮果冻';
  }
  notScooped(): Objection {
    if (this.isCut) return undefined;
    return this.notCut() ?? '先切一切';
  }
}
