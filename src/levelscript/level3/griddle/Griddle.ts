import { ease, type Node, type Point, Skeleton, stopTweens, type Timer, tween } from '../../../engine/index.ts';
import { Hand } from '../../common/kit/Hand.ts';
import { checkIsIntersection, checkPointInColliderOrNode, nodesApart } from '../../common/kit/hits.ts';
import { Ledger } from '../../common/kit/Ledger.ts';
import { readSteps, type StepRecord } from '../../common/kit/steps.ts';
import { beckon, PAUSE } from '../../common/pieces/beckon.ts';
import { PuzzleLevel } from '../../common/pieces/PuzzleLevel.ts';
import { popUp } from '../../common/popUp.ts';
import type { Tip } from '../../common/ZcTipHelper.ts';
import { Carrier, type Use } from './Carrier.ts';
import { Girl, type Lines } from './Girl.ts';
import { FOOD, HEAT, MIXTURE, missedBy, nextStep, PARTS, partners, type Result } from './recipe.ts';
import { type Item, LIFT, ToolList } from './ToolList.ts';
import type { Trail } from './Trail.ts';
import { Work } from './Work.ts';

/** The level's JSON record. */
interface Words {
  touchList: Item[];
  audioMap: Lines;
  tipsCfg: Tip[];
}

/** Seconds in which what was dropped comes to its place, and in which a tool changes what lies under it. */
const COME = 0.2;
const PUSH = 0.6;
const FADE = 0.25;
/** Burnt food flies so far. */
const FLIGHT = 620;
/** How near to the girl her food must be. */
const REACH = 200;
/** Seconds until she says how she likes it. */
const CHEWING = 1.5;
/** Where her food stands, from the middle of her face, and its size there. */
const BEFORE_HER = { x: 0, y: -165 };
const SERVED = 0.6;
/** Seconds until the list has brought the due thing into view. */
const SCROLLING = 0.6;

/**
 * A griddle to clean and cook on with things out of a list. A tool works where the player leads it. A step that still lacks
 * something is refused; one that makes an earlier step impossible spoils the dish: the girl says so at once, and the player may cook
 * on until she has tasted it, or begin anew.
 */
export abstract class Griddle extends PuzzleLevel {
  /** What each step needs and forbids, from step 1 on; the last one is the serving. */
  protected abstract readonly table: StepRecord[];
  /** A step with several results shows them one after the other. */
  protected abstract readonly results: Record<number, Result | Result[]>;
  /** What the girl asks for while a step is the next one, by steps, and of whoever tries something else. */
  protected abstract readonly signs: Record<number, string>;
  /** Keys of what the girl says when she comes, and when she has eaten. */
  protected abstract readonly lines: { wish: string; blame: string; praise: string };
  /** The step whose sound and hint are those of the serving; by default they have their own. */
  protected readonly served?: number;
  protected override readonly tickTime = 1.8;
  private steps!: Ledger;
  private girl!: Girl;
  private list!: ToolList;
  private hand!: Hand;
  private readonly carrier = new Carrier(this);
  /** By steps: tools that were at work. */
  private readonly works = new Map<number, Work>();
  private nudge?: Timer;
  /** What the girl said of the first step that spoiled the dish. */
  private complaint?: string;
  private pleased = () => {};

  /** What the hints say after a step that can't lead to a good dish. */
  protected abstract mistake(step: number): string;
  /** Makes the food on the griddle ready to be dragged. */
  protected abstract prepare(): void;

  /** Whether the step may be done now. */
  protected isOpen(step: number): boolean {
    return this.steps.isCanUse(step);
  }

  private get words(): Words {
    return this.record() as Words;
  }
  protected override get hints(): readonly Tip[] {
    return this.words.tipsCfg;
  }

  override onLevelLoad(): void {
    this.steps = new Ledger(readSteps([], this.table));
    this.hand = new Hand(this.dict.guideHand);
    this.girl = new Girl(this, this.words.audioMap);
    this.list = new ToolList(this.dict, this.words.touchList);
  }

  protected override async solve(): Promise<void> {
    const { swich, hide_1 } = this.dict;
    const { follower } = this.carrier;
    const free = this.busy();
    this.list.fill((cell, icon) =>
      this.carrier.drag(icon, () => this.use(cell, icon), {
        lift: LIFT,
        pulled: touch => this.list.isDrawnToPartner(cell, touch),
        moved: () => this.work(cell, icon),
      }),
    );
    this.prepare();
    for (const scrap of hide_1.children) follower.listen(scrap, { down: () => this.stick(scrap) });
    follower.listen(swich, { up: ({ lost }, touch) => void (!lost && swich.holds(touch) && this.heat()) });
    await this.rest(0.5);
    await this.girl.say(this.lines.wish);
    this.lookOn();
    free();
    return new Promise(resolve => {
      this.pleased = resolve;
    });
  }

  protected override async finale(): Promise<void> {
    await this.rest(CHEWING);
    this.girl.act('happy');
    this.stopLevelAllSound();
    await this.girl.say(this.lines.praise);
  }

  /** When the griddle has done its work. False when the play is over. */
  async whenIdle(): Promise<boolean> {
    while (this.isBusy && !this.isEnd) await this.rest(0.05);
    return !this.isEnd;
  }

  // What is due

  private get next(): number | undefined {
    const next = nextStep(this.steps);
    return next === MIXTURE && !this.list.cellOf(MIXTURE) ? PARTS : next;
  }

  /** The girl says what she sees or wants. What it takes the player may find out. */
  protected lookOn(): void {
    const { next } = this;
    const { plus } = this.dict;
    if (next) this.girl.tell(this.signs[next]);
    if (plus.isValid) plus.active = next === PARTS;
    this.stopPointing();
    this.pointOutIn(PAUSE);
  }

  pointOutIn(seconds: number): void {
    this.nudge?.cancel();
    this.nudge = this.after(seconds, () => this.pointOut());
  }

  stopPointing(): void {
    const { close } = this.dict;
    this.nudge?.cancel();
    this.hand.rest();
    this.list.pointAt(undefined);
    stopTweens(close);
    close.scale = 1;
  }

  /** Shows what is due: in the list, at the switch, or with a hand where something is drawn or rubbed. */
  private pointOut(): void {
    const { next, carrier } = this;
    const { close, itemList, moveLayer } = this.dict;
    this.stopPointing();
    if (!itemList.active || carrier.isBusy) return;
    const [tool] = moveLayer.children;
    if (carrier.putAway) return void this.hand.act(() => ({ gesture: 'rub', start: tool.worldPosition }));
    this.list.pointAt(next);
    if (next === HEAT) beckon(close);
    if (next === PARTS) void this.actOut();
  }

  /** A hand draws one part of the mixture to the other, once the list has come to rest. */
  private async actOut(): Promise<void> {
    await this.rest(SCROLLING);
    const part = this.list.cellOf(PARTS);
    const partner = part && this.list.partnerOf(part);
    // the player may have been faster, or holds one of them
    if (!part || !partner || this.carrier.isBusy) return;
    const [start, goal] = [part, partner].map(cell => cell.child('icon_Root')!.worldPosition);
    const pictures = [this.list.iconOf(this.list.itemOf(PARTS)!)];
    this.hand.rest();
    void this.hand.act(() => ({ gesture: 'drop', start, carry: { goal, pictures } }));
  }

  // What the player does

  /** Lets the player drag food that lies on the griddle. */
  protected drag(food: Node, use: () => Use): void {
    this.carrier.drag(food, use);
  }

  private use(cell: Node, icon: Node): Use {
    const item = this.list.itemOf(cell.name)!;
    const step = Number(item.id);
    const partner = this.list.partnerOf(cell);
    const isMixed = partner && checkPointInColliderOrNode(partner, icon.worldPosition);
    if (isMixed) this.list.mix(partner);
    else if (!this.isOnPlate(cell, icon)) return false;
    else if (!this.isOpen(step)) {
      this.warn(item);
      return false;
    } else if (this.resultsOf(step)[0]?.over) {
      this.work(cell, icon);
      const { trail, tool } = this.works.get(step)!;
      trail.lift();
      // it may have been the last place
      if (trail.isDone) return true;
      if (this.slipBy(step) === undefined) return tool;
      // nobody is to go on with what would spoil the dish
      this.warn(item);
      return false;
    }
    const place = icon.worldPosition;
    icon.destroy();
    this.list.takeOut(cell);
    if (isMixed) this.lookOn();
    else void this.carryOut(item, place);
    return true;
  }

  private resultsOf = (step: number): Result[] => [this.results[step] ?? []].flat();
  private isOnPlate = ({ name }: Node, icon: Node): boolean => checkIsIntersection(icon, this.dict[`area_${name}`]);

  /** The thing comes too early, or too late. */
  private warn({ id, name }: Item): void {
    const { next } = this;
    const isFood = Number(id) > FOOD && next !== undefined && next < FOOD;
    this.girl.scold(isFood ? `煤球味${name}？我不吃！` : `等等！${this.signs[next ?? this.table.length]}`);
  }

  /** Burnt food can't be pulled off by hand. */
  private stick(scrap: Node): boolean {
    void tween(scrap).by(0.06, { angle: 9 }).by(0.12, { angle: -18 }).by(0.06, { angle: 9 }).start();
    void this.playClickSound();
    this.girl.tell('粘得死死的，用手抠不下来！');
    return false;
  }

  private async heat(): Promise<void> {
    const { open, close } = this.dict;
    if (!(await this.whenIdle()) || open.active) return;
    if (!this.isOpen(HEAT)) return this.girl.tell('现在才打开，已经晚了！');
    const free = this.busy();
    open.active = true;
    close.active = false;
    void this.playClickSound();
    this.finish(HEAT);
    await this.playOnce('shuizhengqi');
    this.lookOn();
    free();
  }

  /** Over its place a tool works under the finger. */
  private work(cell: Node, icon: Node): void {
    const step = Number(cell.name);
    const isAtWork = !this.isBusy && this.isOnPlate(cell, icon) && this.isOpen(step);
    const work = this.works.get(step) ?? (isAtWork ? this.begin(step) : undefined);
    if (!work) return;
    const { trail, tool } = work;
    const item = this.list.itemOf(step)!;
    const place = icon.worldPosition;
    tool.active = isAtWork;
    icon.child('img_Icon')!.active = !isAtWork;
    if (!isAtWork) {
      trail.lift();
      // it hasn't spoiled the dish yet, and leaves nothing behind
      if (this.slipBy(step) !== undefined) {
        trail.undo();
        this.works.delete(step);
      }
      return;
    }
    const { reached, way, isHeard } = work.leadTo(place);
    if (isHeard && item.audio) void this.playLevelSound(item.audio);
    for (const scrap of reached) if (scrap.parent === this.dict.hide_1) void this.fling(scrap, way);
    if (!trail.isDone) return;
    this.carrier.drop(icon, tool);
    icon.destroy();
    this.list.takeOut(cell);
    void this.carryOut(item, place, trail).then(() => {
      tool.active = false;
    });
  }

  private begin(step: number): Work | undefined {
    const [result] = this.resultsOf(step);
    const isHot = this.steps.isCompletedById(HEAT);
    if (!result?.tool || !result.over) return undefined;
    const work = new Work(this.dict, result, isHot);
    if (isHot && result.boils) void this.playOnce('shuizhengqi');
    this.works.set(step, work);
    return work;
  }

  /** Burnt food comes off and flies away from the spatula. */
  private async fling(scrap: Node, { x, y }: Point): Promise<void> {
    const part = FLIGHT / (Math.hypot(x, y) || 1);
    this.carrier.follower.ignore(scrap);
    scrap.parent!.addChild(scrap);
    await tween(scrap)
      .by(0.5, { x: x * part, y: y * part + 120, angle: 400 }, ease.sineOut)
      .start();
    scrap.active = false;
  }

  // What comes of it

  private async carryOut({ id, audio }: Item, place: Point, trail?: Trail): Promise<void> {
    const free = this.busy();
    const step = Number(id);
    if (audio && !trail) void this.playLevelSound(audio);
    if (step === MIXTURE) this.steps = this.steps.with(...Object.keys(partners).map(part => ({ done: Number(part) })));
    const missed = this.slipBy(step);
    this.finish(step);
    const isSlip = missed !== undefined;
    const rest = this.rest(0.5);
    if (isSlip) this.spoil(this.mistake(step), missed);
    if (trail) {
      await trail.finish();
      if (!isSlip) {
        void this.playLevelSound('done');
        void this.playOnce('glints');
      }
    }
    for (const result of this.resultsOf(step)) await this.show(result, place);
    await rest;
    // what went wrong can be read until the next step
    if (isSlip) this.pointOutIn(PAUSE);
    else this.lookOn();
    free();
  }

  /** What the step makes impossible, as long as the dish can still be good. */
  private slipBy(step: number): number | undefined {
    return this.complaint ? undefined : missedBy(this.steps, step);
  }

  /** Answers, for the last step, whether all others are done too. */
  private finish(step: number): boolean {
    const { served, table } = this;
    if (step === table.length) this.deleteTip(String(served ?? step));
    else if (step !== served) this.deleteTip(String(step));
    this.steps = this.steps.with({ done: step });
    return !this.steps.isLostBy(step);
  }

  /** No good dish can come of it any more. */
  private spoil(mistake: string, missed: number): void {
    const item = this.list.itemOf(missed);
    this.complaint = `哎呀，做坏了！\n${item && missed !== PARTS ? `要先用${item.name}！` : this.signs[missed]}`;
    this.failTips(mistake);
    this.girl.act('upset');
    void this.playLevelSound(this.lines.blame);
    this.girl.tell(this.complaint);
    popUp(this.dict.spoiled);
  }

  /** Gives the girl something to eat when it is near enough, which ends the play. */
  protected serve(food: Node, isDish = false): boolean {
    const { roleArea, itemList, tipNode } = this.dict;
    const last = this.table.length;
    const { x, y } = food.parent!.toLocal(roleArea.worldPosition);
    if (nodesApart(food, roleArea) > REACH) return false;
    this.busy();
    this.stopPointing();
    this.carrier.follower.ignore(food);
    itemList.active = tipNode.active = false;
    void tween(food)
      .to(COME, { x: x + BEFORE_HER.x, y: y + BEFORE_HER.y, scale: SERVED })
      .start();
    void this.playLevelSound(String(this.served ?? last));
    this.girl.act('eat');
    if (isDish && this.finish(last)) this.pleased();
    else {
      this.failTips(this.mistake(isDish ? last : last - 1));
      void this.playError(undefined, 2, () => this.disappoint());
    }
    return true;
  }

  private async disappoint(): Promise<void> {
    await this.rest(CHEWING);
    this.girl.act('upset');
    await this.girl.say(this.lines.blame);
    // and why
    if (this.complaint) this.girl.tell(this.complaint);
    else this.lookOn();
    await this.rest(CHEWING);
  }

  // What is seen of it

  private async show({ tool, over, becomes = {}, rest = 0, shows = [], removes = [] }: Result, place: Point): Promise<void> {
    if (tool && !over) {
      void this.comeFrom(place, this.dict[tool]).then(() => {
        for (const [label, goal] of Object.entries(becomes)) void tween(this.dict[label]).to(PUSH, goal).start();
      });
      await this.playOnce(tool, rest);
    } else await this.rest(rest);
    await Promise.all([...shows.map(label => this.fadeIn(label)), ...removes.map(label => this.fadeOut(label))]);
  }

  /** A tool goes to work from where it was dropped. */
  private comeFrom(place: Point, tool: Node): Promise<void> {
    const { x, y } = tool;
    tool.worldPosition = place;
    return tween(tool).to(COME, { x, y }).start();
  }

  protected fadeIn(label: string): Promise<void> {
    const node = this.dict[label];
    const { opacity } = node;
    node.opacity = 0;
    node.active = true;
    return tween(node).to(FADE, { opacity }).start();
  }

  private async fadeOut(label: string): Promise<void> {
    const node = this.dict[label];
    await tween(node).to(FADE, { opacity: 0 }).start();
    node.active = false;
  }

  private async playOnce(label: string, rest = 0): Promise<void> {
    const node = this.dict[label];
    const skeleton = node.need(Skeleton);
    node.active = true;
    await new Promise<void>(resolve => {
      skeleton.onComplete(() => resolve());
      skeleton.play('animation');
    });
    await this.rest(rest);
    node.active = false;
  }
}
