import { centreOf, clock, Label, type Node, type Touch } from '../../engine/index.ts';
import { writeNote } from '../common/kit/freeMoves.ts';
import { Hand } from '../common/kit/Hand.ts';
import { Homes, isFlying } from '../common/kit/Homes.ts';
import { checkIsIntersection, nodesApart } from '../common/kit/hits.ts';
import { picturesIn } from '../common/kit/looks.ts';
import type { Beat, Name, PlanLevel } from '../common/kit/Plan.ts';

/** What comes of the meat and the sauce when they have got all their spoonfuls. */
const ready: Record<Name, Beat[]> = {
  cj2_meat1: [{ fadeOut: 'cj2_meat1', fadeIn: 'cj2_meat2', for: 1.5 }, { tick: 'rightMarkSk2_1' }],
  cj2_cause1: [
    { hide: 'spoonBox', loop: 'spoonSk', fadeOut: 'cj2_cause1', fadeIn: 'cj2_cause2', for: 1.5 },
    { show: 'spoonBox' },
    { tick: 'rightMarkSk2_2' },
  ],
};
/** The sauce asks for it when it has got all else. */
const WATER = '3';
/** Seconds without a spoonful after which a hand shows the spoon's next way. */
const PATIENCE = 5;
/** On its way the spoon takes from a bowl up to this distance from its middle; others it only touches. */
const THROUGH = 45;

/**
 * A spoon brings seasonings to the meat and to the sauce until both have all that they want. It may be laid into a bowl first, or be
 * drawn through it on its way.
 */
export class Seasoning {
  /** Number of what is in the spoon. */
  private flavour = '';
  private wasEmpty = true;
  private since = Number.NEGATIVE_INFINITY;
  private isPointing = false;
  private readonly spoon: Node;
  private readonly bowls: readonly Node[];
  private readonly targets: Node[];
  private readonly hand: Hand;
  private readonly homes = new Homes(800);
  private poured = Promise.resolve();

  constructor(private readonly level: PlanLevel) {
    this.spoon = level.nodeOf('spoonBox');
    this.bowls = level.nodeOf('cj2_bowlRoot').children;
    this.targets = Object.keys(ready).map(name => level.nodeOf(name));
    this.hand = new Hand(level.nodeOf('guideHand'));
    this.homes.record(this.spoon);
    level.listen('spoonBox', {
      down: () => this.take(),
      move: (_, touch) => this.carry(touch),
      up: ({ lost }) => void this.letGo(lost),
    });
    this.takeEarly();
  }

  async play(): Promise<void> {
    this.showBowls();
    const guide = this.level.every(0.2, () => this.guide());
    await Promise.all(this.targets.map(target => this.finish(target)));
    guide.cancel();
    this.hand.rest();
  }

  private async finish(target: Node): Promise<void> {
    await this.level.eachFrame(() => isFull(target));
    await this.level.play(ready[target.name]);
  }

  // --- the spoon in the player's hand

  /** A quick finger is back where the spoon belongs while that still pours or flies: the spoon then follows it on its way. */
  private takeEarly(): void {
    const { level, spoon, homes } = this;
    let isTaken = false;
    const then = (act: () => void) => {
      void this.poured.then(act);
      return true;
    };
    level.listen('spoonHome', {
      down: () =>
        (level.isBusy || isFlying(spoon)) &&
        then(() => {
          isTaken = this.take();
          if (isTaken) homes.restoreNode(spoon);
        }),
      move: (_, { dx, dy }) => then(() => isTaken && this.carry({ dx, dy })),
      up: ({ lost }) => void then(() => isTaken && void this.letGo(lost)),
    });
  }

  private take(): boolean {
    const sauce = this.level.nodeOf('cj2_cause1');
    // as long as a full sauce is still there, the spoon mixes it
    if (this.level.isBusy || (sauce.active && isFull(sauce))) return false;
    this.homes.halt(this.spoon);
    this.wasEmpty = !this.flavour;
    void this.level.playLevelSound('pick_effect');
    return true;
  }

  private carry({ dx, dy }: Pick<Touch, 'dx' | 'dy'>): boolean {
    const { x, y } = this.spoon.worldPosition;
    this.spoon.worldPosition = { x: x + dx, y: y + dy };
    const bowl = this.bowlBelow();
    if (bowl && nodesApart(bowl, this.spoon) < THROUGH) this.scoop(bowl);
    return true;
  }

  private async letGo(isLost: boolean): Promise<void> {
    const { spoon } = this;
    if (isLost) return void this.homes.back(spoon);
    const bowl = this.bowlBelow();
    const target = this.targets.find(each => this.isOver(each) && wants(each, this.flavour));
    if (target) {
      this.poured = this.pour(target);
      await this.poured;
    } else if (bowl) {
      this.scoop(bowl);
      spoon.worldPosition = bowl.child('spoonPos')!.worldPosition;
      return;
    } else {
      const other = this.targets.find(each => this.isOver(each));
      if (other) this.refuse(other);
      if (this.wasEmpty) this.showSpoonful('');
    }
    await this.homes.back(spoon);
  }

  private refuse(target: Node): void {
    const who = target.name === 'cj2_meat1' ? '牛肉' : '酱汁';
    const what = this.bowls
      .find(bowl => numberOf(bowl) === this.flavour)
      ?.child('ming')
      ?.need(Label).text;
    const hasGot = target.child('flavourRoot')!.child(this.flavour);
    const words = hasGot ? `${who}的${what}够了` : `${who}不要${what}`;
    this.level.refuse('spoonBox', target);
    writeNote(this.level, 'cj2_note', this.flavour ? words : '先舀一勺调料');
  }

  private isOver(place: Node): boolean {
    const box = place.child('hitBox')!;
    return box.active && checkIsIntersection(this.spoon, box);
  }
  /** The nearest one below the spoon. A full spoon takes nothing else. */
  private bowlBelow(): Node | undefined {
    const apart = (bowl: Node) => nodesApart(bowl, this.spoon);
    return this.bowls.filter(bowl => this.wasEmpty && this.isOver(bowl)).sort((a, b) => apart(a) - apart(b))[0];
  }

  private scoop(bowl: Node): void {
    const flavour = numberOf(bowl);
    if (flavour === this.flavour) return;
    this.showSpoonful(flavour);
    void this.level.play([{ sound: 'scoop_effect', react: `sk${flavour},scoop` }]);
    this.progress();
  }

  private async pour(target: Node): Promise<void> {
    const { level, flavour } = this;
    const sound = flavour === WATER ? 'f31935/daoshui_effect' : 'spoon_pour_effect';
    const free = level.busy();
    this.spoon.worldPosition = target.child('spoonPos')!.worldPosition;
    await level.play([
      { sound, play: `sk${flavour},animation2` },
      { fill: [`${target.name}/flavourRoot/${flavour}`, `${target.name}/wishRoot/${flavour}`] },
    ]);
    this.showSpoonful('');
    if (!groupsOf(target).some(({ name }) => wants(target, name))) this.askForWater(target);
    this.showBowls();
    free();
    this.progress();
  }

  private askForWater(target: Node): void {
    for (const holder of ['flavourRoot', 'wishRoot']) {
      const group = target.child(holder)!.child(WATER);
      if (group) Object.assign(group, { active: true, opacity: 255 });
    }
  }

  private showSpoonful(flavour: string): void {
    this.flavour = flavour;
    void this.level.play([{ hide: ['sk1..6', 'spoonBox/sp'] }, { show: flavour ? `sk${flavour}` : 'spoonBox/sp' }]);
  }

  /** Only bowls whose seasoning is still wanted give something. */
  private showBowls(): void {
    for (const bowl of this.bowls) {
      const isOpen = this.targets.some(target => wants(target, numberOf(bowl)));
      bowl.child('hitBox')!.active = isOpen;
      bowl.opacity = isOpen ? 255 : 110;
    }
  }

  // --- the hand that shows the way

  private progress(): void {
    this.since = clock.now;
    this.isPointing = false;
    this.hand.rest();
  }

  private guide(): void {
    if (this.isPointing || this.level.isBusy || clock.now - this.since < PATIENCE) return;
    const places = this.flavour ? this.targets.filter(target => wants(target, this.flavour)) : this.bowls;
    const goal = places.find(place => place.child('hitBox')!.active);
    if (!goal) return;
    this.isPointing = true;
    void this.hand.act(() => ({
      gesture: 'drop',
      start: centreOf(this.spoon.worldBox()),
      carry: { goal: goal.child('spoonPos')!.worldPosition, pictures: picturesIn(this.spoon) },
    }));
  }
}

const numberOf = (bowl: Node): string => bowl.name.replace(/\D+/, '');

/** What a target takes, by the numbers of the seasonings; each group holds its spoonfuls. */
const groupsOf = (target: Node): readonly Node[] => target.child('flavourRoot')!.children;
const isFull = (target: Node): boolean => groupsOf(target).every(group => group.children.every(spoonful => spoonful.active));

/** Whether a target has room for a spoonful of it. What is hidden isn't wanted yet. */
function wants(target: Node, flavour: string): boolean {
  const group = target.child('flavourRoot')!.child(flavour);
  return Boolean(group?.active && group.children.some(spoonful => !spoonful.active));
}
