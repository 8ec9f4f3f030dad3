import { ease, Label, type Node, type Point, Skeleton, Sprite, stopTweens, type Timer, type Touch, tween } from '../../engine/index.ts';
import { Hand } from '../common/kit/Hand.ts';
import { checkIsIntersection, checkPointInColliderOrNode, nodesApart } from '../common/kit/hits.ts';
import { Ledger } from '../common/kit/Ledger.ts';
import { readSteps, type StepRecord } from '../common/kit/steps.ts';
import { type Hands, TouchFollower } from '../common/kit/TouchFollower.ts';
import { beckon, beckonInList } from '../common/pieces/beckon.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { popUp } from '../common/popUp.ts';
import { say, tell } from '../common/say.ts';
import type { Tip } from '../common/ZcTipHelper.ts';
import { Trail } from './Trail.ts';
import { lineUp, mixed } from './twoRows.ts';

/** A thing in the list. Its id is that of its step. */
interface Item {
  id: string;
  name: string;
  /** Its picture, a child of `iconSpriteNodes`. */
  iconId: string;
  audio: string;
}

/** The level's JSON record. */
interface Words {
  touchList: Item[];
  /** What the girl says, and for how many seconds. */
  audioMap: Record<string, { text: string; time: string }>;
  tipsCfg: Tip[];
}

/** What the griddle shows of a step, by labels of the prefab. */
export interface Result {
  /** Works on the griddle and is gone again. */
  tool?: string;
  /** The player leads the tool over the children of this node. It is seen as far from the finger as it lies from the middle. */
  over?: string;
  /** It runs off to all sides, so that the player has less to do. */
  flows?: boolean;
  /** Layers that go, and that come, where it passes; on the hot griddle `boils` comes too, with steam. */
  wipes?: string[];
  leaves?: string[];
  boils?: string;
  /** Seconds before the rest of it; the tool lies there so long. */
  rest?: number;
  /** What changes its height or place under the tool. */
  becomes?: Record<string, { y?: number; height?: number }>;
  /** When the tool has done its work. */
  shows?: string[];
  removes?: string[];
}

/** What becomes of a thing that was let go: it is used, it flies home, or it is a tool that stays where it is, to be taken again. */
type Use = boolean | Node;

/** How a thing is dragged that isn't simply picked up. */
interface Hold {
  lift?: number;
  pulled?(touch: Touch): boolean;
  moved?(): void;
}

/** A tool under the finger. */
interface Work {
  trail: Trail;
  tool: Node;
  /** From the finger to the tool. */
  aside: Point;
  /** Units since it was heard. */
  way: number;
}

/** These two things make a third one when the player puts one on the other. */
const partners: Record<string, string | undefined> = { 2: '3', 3: '2' };
const MIXTURE = '4';
/** The sign that asks for the mixture. */
const PARTS = 2;
/** The step of the switch. */
const HEAT = 6;

/** So far the finger must rise to take a thing out of the list. */
const LIFT = 10;
const BACK = 0.2;
/** Seconds in which a tool changes what lies under it. */
const PUSH = 0.6;
const FADE = 0.25;
/** How far a tool works to all sides, and what is poured. */
const RUBBED = 120,
  POURED = 180;
/** A tool at work is heard every so many units. */
const HEARD = 260;
/** Burnt food flies so far. */
const FLIGHT = 620;
/** Seconds that the player has to find out what is due, and to go on with a tool that was let go. */
const PAUSE = 6,
  BREATH = 1.5;
/** Steps from this one on make food; those before clean the griddle. */
const FOOD = 13;
/** How near to the girl her food must be. */
const REACH = 200;
/** Seconds until she says how she likes it. */
const CHEWING = 1.5;
/** Where her food stands, from the middle of her face, and its size there. */
const BEFORE_HER = { x: 0, y: -165 },
  SERVED = 0.6;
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
  private readonly follower = new TouchFollower();
  private pleased = () => {};
  /** A dropped thing waits for its turn, or flies home. */
  private isDropping = false;
  private held?: Node;
  /** Brings a tool home that was let go before its work was done. */
  private putAway?: () => Promise<void>;
  /** By steps: where the tool has been stays as it left it. */
  private readonly works = new Map<number, Work>();
  private nudge?: Timer;
  /** What the girl said of the first step that spoiled the dish. */
  private complaint?: string;
  private hand!: Hand;

  /** What the hints say after a step that can't lead to a good dish. */
  protected abstract mistake(step: number): string;
  /** Makes the food on the griddle ready to be dragged. */
  protected abstract prepare(): void;

  /** Whether the step may be done now. */
  protected isOpen(step: number): boolean {
    return this.steps.isCanUse(step);
  }

  protected get words(): Words {
    return this.record() as Words;
  }
  protected override get hints(): readonly Tip[] {
    return this.words.tipsCfg;
  }

  override onLevelLoad(): void {
    this.steps = new Ledger(readSteps([], this.table));
    this.hand = new Hand(this.dict.guideHand);
  }

  protected override async solve(): Promise<void> {
    const { swich } = this.dict,
      free = this.busy();
    this.fillList();
    this.prepare();
    for (const scrap of this.dict.hide_1.children) this.follower.listen(scrap, { down: () => this.stick(scrap) });
    this.follower.listen(swich, { up: ({ lost }, touch) => void (!lost && swich.holds(touch) && this.heat()) });
    await this.rest(0.5);
    await this.talk(this.lines.wish);
    this.lookOn();
    free();
    return new Promise(resolve => {
      this.pleased = resolve;
    });
  }

  protected override async finale(): Promise<void> {
    await this.rest(CHEWING);
    this.act('happy');
    this.stopLevelAllSound();
    await this.talk(this.lines.praise);
  }

  /** Lets the player drag a thing. It flies home from where there is no use for it. */
  protected drag(thing: Node, use: () => Use, { lift = 0, pulled, moved }: Hold = {}): void {
    const { moveLayer, ways } = this.dict;
    let home: Point,
      parent: Node,
      grip: Point,
      grips: readonly Node[] = [];
    const bringBack = async () => {
      this.putAway = undefined;
      hands.lift = lift;
      for (const box of [ways, ...grips]) this.follower.ignore(box);
      const flight = this.bringBack(thing, parent, home);
      moved?.();
      await flight;
    };
    const hands: Hands = {
      lift,
      pulled,
      down: ({ box }, touch) => {
        if (this.isDropping || this.isEnd) return false;
        const { x, y } = thing.worldPosition;
        // out of the list it hangs by its middle, and comes to a finger on the griddle
        grip = lift && !grips.includes(box) ? { x: 0, y: 0 } : { x: x - touch.x, y: y - touch.y };
        if (thing.parent !== moveLayer) {
          void this.putAway?.();
          home = thing.position;
          parent = thing.parent!;
          thing.moveTo(moveLayer);
        }
        this.held = thing;
        void this.playClickSound();
        this.stopPointing();
        return true;
      },
      move: (_, { x, y }) => {
        if (this.held !== thing) return;
        thing.worldPosition = { x: x + grip.x, y: y + grip.y };
        moved?.();
      },
      up: async ({ lost }) => {
        // its work may have been done on the way
        if (this.held !== thing) return;
        this.held = undefined;
        this.isDropping = true;
        const way = !lost && (await this.whenIdle()) && use();
        if (typeof way === 'object') {
          hands.lift = 0;
          // the player goes on anywhere, or takes what hangs over it
          grips = way.children;
          for (const box of [ways, ...grips]) this.follower.listen(box, hands);
          this.putAway = bringBack;
          this.pointOutIn(BREATH);
        } else if (!way) await bringBack();
        this.isDropping = false;
      },
    };
    this.follower.listen(thing, hands);
  }

  /** When the griddle has done its work. False when the play is over. */
  private async whenIdle(): Promise<boolean> {
    while (this.isBusy && !this.isEnd) await this.rest(0.05);
    return !this.isEnd;
  }

  private isDone = (step: number): boolean => this.steps.isCompletedById(step);

  /** Steps that are still to be done, in their order. */
  private get undone(): number[] {
    return this.table.map((_, i) => i + 1).filter(step => !this.isDone(step));
  }

  /** A step that is still undone, and will stay so. */
  private isLost(step: number): boolean {
    const { precondition, obstacle } = this.steps.partInfo[step],
      isWasted = step === Number(MIXTURE) && Object.keys(partners).some(part => this.isDone(Number(part)));
    return isWasted || obstacle.some(this.isDone) || precondition.some(other => !this.isDone(other) && this.isLost(other));
  }

  /** The parts of the mixture are no steps by themselves. Once food lies on the griddle, nobody asks for a clean or a hot one. */
  private get next(): number | undefined {
    const isCooking = this.table.some((_, i) => i >= FOOD && this.isDone(i + 1)),
      next = this.undone.find(step => !partners[step] && !this.isLost(step) && (!isCooking || step > FOOD));
    return next === Number(MIXTURE) && !this.dict.content.child(MIXTURE) ? PARTS : next;
  }

  /** The girl says what she sees or wants. What it takes the player may find out. */
  private lookOn(): void {
    const { next } = this,
      { plus, tipNode } = this.dict;
    if (next) tell(tipNode, this.signs[next]);
    if (plus.isValid) plus.active = next === PARTS;
    this.stopPointing();
    this.pointOutIn(PAUSE);
  }

  private pointOutIn(seconds: number): void {
    this.nudge?.cancel();
    this.nudge = this.after(seconds, () => this.pointOut());
  }

  private stopPointing(): void {
    const { content, close } = this.dict;
    this.nudge?.cancel();
    this.hand.rest();
    beckonInList(content, null);
    stopTweens(close);
    close.scale = 1;
  }

  /** Shows what is due: in the list, at the switch, or with a hand where something is drawn or rubbed. */
  private pointOut(): void {
    const { next } = this,
      { content, close, itemList, moveLayer } = this.dict;
    this.stopPointing();
    if (!itemList.active || this.held || this.isDropping) return;
    const [tool] = moveLayer.children;
    if (this.putAway) return void this.hand.act(() => ({ gesture: 'rub', start: tool.worldPosition }));
    beckonInList(content, content.child(String(next)));
    if (next === HEAT) beckon(close);
    if (next === PARTS) void this.actOut();
  }

  /** A hand draws one part of the mixture to the other, once the list has come to rest. */
  private async actOut(): Promise<void> {
    await this.rest(SCROLLING);
    const [part, partner] = [PARTS, partners[PARTS]].map(id => this.dict.content.child(String(id))?.child('icon_Root')),
      pictures = [this.iconOf(this.itemOf(PARTS)!)];
    // the player may have been faster
    if (!part || !partner) return;
    this.hand.rest();
    void this.hand.act(() => ({
      gesture: 'drop',
      start: part.worldPosition,
      carry: { goal: partner.worldPosition, pictures },
    }));
  }

  /** Gives the girl something to eat when it is near enough, which ends the play. */
  protected serve(food: Node, isDish = false): boolean {
    const { roleArea, itemList, tipNode } = this.dict,
      last = this.table.length,
      { x, y } = food.parent!.toLocal(roleArea.worldPosition);
    if (nodesApart(food, roleArea) > REACH) return false;
    this.busy();
    this.stopPointing();
    this.follower.ignore(food);
    itemList.active = tipNode.active = false;
    void tween(food)
      .to(BACK, { x: x + BEFORE_HER.x, y: y + BEFORE_HER.y, scale: SERVED })
      .start();
    void this.playLevelSound(String(this.served ?? last));
    this.act('eat');
    if (isDish && this.finish(last)) this.pleased();
    else {
      this.failTips(this.mistake(isDish ? last : last - 1));
      void this.playError(undefined, 2, () => this.disappoint());
    }
    return true;
  }

  protected fadeIn(label: string): Promise<void> {
    const node = this.dict[label],
      { opacity } = node;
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
    const node = this.dict[label],
      skeleton = node.need(Skeleton);
    node.active = true;
    await new Promise<void>(resolve => {
      skeleton.onComplete(() => resolve());
      skeleton.play('animation');
    });
    await this.rest(rest);
    node.active = false;
  }

  /** The girl does it until she does something else. */
  private act(animation: string): void {
    this.dict.xiaonvhai.need(Skeleton).play(animation, true);
  }

  private talk(line: string): Promise<void> {
    const { text, time } = this.words.audioMap[line];
    void this.playLevelSound(line);
    return say(this.dict.tipNode, text, Number(time));
  }

  /** The first tool is in view, and the two that belong together lie side by side. */
  private fillList(): void {
    const { content, pre_listItem, plus } = this.dict,
      [first, ...others] = this.words.touchList.filter(({ id }) => id !== MIXTURE),
      pair = others.splice(0, 2);
    for (const [item, y] of mixed(first, pair, others)) {
      const cell = pre_listItem.clone(),
        icon = cell.child('icon_Root')!;
      this.label(cell, item);
      cell.y = y;
      content.addChild(cell);
      this.drag(icon, () => this.use(cell, icon), {
        lift: LIFT,
        pulled: touch => this.isDrawnToPartner(cell, touch),
        moved: () => this.work(cell, icon),
      });
    }
    content.child(pair[1].id)!.addChild(plus);
    lineUp(content);
  }

  /** The two that belong together lie side by side: straight over to the other one is a way too. */
  private isDrawnToPartner({ name, x }: Node, touch: Touch): boolean {
    const partner = this.dict.content.child(partners[name] ?? ''),
      way = touch.x - touch.startX;
    return partner !== null && way * Math.sign(partner.x - x) >= LIFT && Math.abs(way) > Math.abs(touch.y - touch.startY);
  }

  private label(cell: Node, item: Item): void {
    cell.name = item.id;
    cell.child('lbl_name')!.need(Label).text = item.name;
    cell.find('icon_Root/img_Icon')!.need(Sprite).frame = this.iconOf(item).need(Sprite).frame;
  }

  private itemOf(step: number | string): Item | undefined {
    return this.words.touchList.find(({ id }) => id === String(step));
  }
  private iconOf({ iconId }: Item): Node {
    return this.dict.iconSpriteNodes.child(iconId)!;
  }

  private use(cell: Node, icon: Node): Use {
    const { content } = this.dict,
      item = this.itemOf(cell.name)!,
      step = Number(item.id),
      partner = content.child(partners[item.id] ?? ''),
      isMixed = partner && checkPointInColliderOrNode(partner, icon.worldPosition);
    if (isMixed) this.label(partner, this.itemOf(MIXTURE)!);
    else if (!this.isOnPlate(cell, icon)) return false;
    else if (!this.isOpen(step)) {
      this.warn(item);
      return false;
    } else if (this.resultsOf(step)[0]?.over) {
      this.work(cell, icon);
      const { trail, tool } = this.works.get(step)!;
      trail.lift();
      // it may have been the last place
      return trail.isDone || tool;
    }
    const place = icon.worldPosition;
    this.takeOut(cell, icon);
    if (isMixed) this.lookOn();
    else void this.carryOut(item, place);
    return true;
  }

  private takeOut(cell: Node, icon: Node): void {
    const { content, allUsed } = this.dict;
    icon.destroy();
    cell.destroy();
    lineUp(content);
    allUsed.active = !content.children.length;
  }

  private resultsOf = (step: number): Result[] => [this.results[step] ?? []].flat();
  private isOnPlate = ({ name }: Node, icon: Node): boolean => checkIsIntersection(icon, this.dict[`area_${name}`]);

  /** The thing comes too early, or too late. */
  private warn({ id, name }: Item): void {
    const { next } = this,
      { tipNode, xiaonvhai } = this.dict,
      isFood = Number(id) > FOOD && next !== undefined && next < FOOD;
    tell(tipNode, isFood ? `煤球味${name}？我不吃！` : `等等！${this.signs[next ?? this.table.length]}`);
    const girl = xiaonvhai.need(Skeleton);
    girl.play('upset');
    girl.queue('animation', true);
  }

  /** Burnt food can't be pulled off by hand. */
  private stick(scrap: Node): boolean {
    void tween(scrap).by(0.06, { angle: 9 }).by(0.12, { angle: -18 }).by(0.06, { angle: 9 }).start();
    void this.playClickSound();
    tell(this.dict.tipNode, '粘得死死的，用手抠不下来！');
    return false;
  }

  /** Over its place a tool works under the finger. */
  private work(cell: Node, icon: Node): void {
    const step = Number(cell.name),
      isAtWork = !this.isBusy && this.isOnPlate(cell, icon) && this.isOpen(step),
      work = isAtWork ? (this.works.get(step) ?? this.begin(step)) : this.works.get(step);
    if (!work) return;
    const { trail, tool, aside } = work,
      place = icon.worldPosition,
      { x, y } = tool.worldPosition;
    tool.active = isAtWork;
    icon.child('img_Icon')!.active = !isAtWork;
    if (!isAtWork) {
      trail.lift();
      return;
    }
    tool.worldPosition = { x: place.x + aside.x, y: place.y + aside.y };
    const way = { x: tool.worldPosition.x - x, y: tool.worldPosition.y - y },
      { audio } = this.itemOf(step)!;
    work.way += Math.hypot(way.x, way.y);
    if (work.way > HEARD) {
      work.way = 0;
      if (audio) void this.playLevelSound(audio);
    }
    for (const reached of trail.to(place)) if (reached.parent === this.dict.hide_1) void this.fling(reached, way);
    if (trail.isDone) this.endWork(cell, icon, work);
  }

  private begin(step: number): Work | undefined {
    const [{ tool, over, flows, wipes = [], leaves = [], boils }] = this.resultsOf(step).concat({}),
      nodes = (labels: string[]) => labels.map(label => this.dict[label]),
      isHot = boils && this.isDone(HEAT);
    if (!tool || !over) return undefined;
    const { x, y } = this.dict[tool],
      wiped = nodes(wipes).filter(({ active }) => active),
      left = nodes(isHot ? [...leaves, boils] : leaves),
      trail = new Trail(new Set(this.dict[over].children), wiped, left, flows ? POURED : RUBBED),
      work = { trail, tool: this.dict[tool], aside: { x, y }, way: HEARD };
    if (isHot) void this.playOnce('shuizhengqi');
    this.works.set(step, work);
    return work;
  }

  private endWork(cell: Node, icon: Node, { trail, tool }: Work): void {
    const item = this.itemOf(cell.name)!,
      place = icon.worldPosition;
    this.held = this.putAway = undefined;
    for (const box of [icon, this.dict.ways, ...tool.children]) this.follower.ignore(box);
    this.takeOut(cell, icon);
    void this.carryOut(item, place, trail).then(() => {
      tool.active = false;
    });
  }

  /** Burnt food comes off and flies away from the spatula. */
  private async fling(scrap: Node, { x, y }: Point): Promise<void> {
    const part = FLIGHT / (Math.hypot(x, y) || 1);
    this.follower.ignore(scrap);
    scrap.parent!.addChild(scrap);
    await tween(scrap)
      .by(0.5, { x: x * part, y: y * part + 120, angle: 400 }, ease.sineOut)
      .start();
    scrap.active = false;
  }

  private async carryOut({ id, audio }: Item, place: Point, trail?: Trail): Promise<void> {
    const free = this.busy(),
      step = Number(id);
    if (audio && !trail) void this.playLevelSound(audio);
    if (id === MIXTURE) this.steps = this.steps.with(...Object.keys(partners).map(part => ({ done: Number(part) })));
    const missed = this.missedBy(step);
    this.finish(step);
    const isSlip = missed !== undefined && !this.complaint,
      rest = this.rest(0.5);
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

  /** No good dish can come of it any more. */
  private spoil(mistake: string, missed: number): void {
    const { tipNode, spoiled } = this.dict,
      item = this.itemOf(missed);
    this.complaint = `哎呀，做坏了！\n${item && missed !== PARTS ? `要先用${item.name}！` : this.signs[missed]}`;
    this.failTips(mistake);
    this.act('upset');
    void this.playLevelSound(this.lines.blame);
    tell(tipNode, this.complaint);
    popUp(spoiled);
  }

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
    return tween(tool).to(BACK, { x, y }).start();
  }

  private async heat(): Promise<void> {
    const { open, close, tipNode } = this.dict;
    if (!(await this.whenIdle()) || open.active) return;
    if (!this.isOpen(HEAT)) return tell(tipNode, '现在才打开，已经晚了！');
    const free = this.busy();
    open.active = true;
    close.active = false;
    void this.playClickSound();
    this.finish(HEAT);
    await this.playOnce('shuizhengqi');
    this.lookOn();
    free();
  }

  /** An earlier step that can't be done after it. Alone a part is lost for the mixture. */
  private missedBy(step: number): number | undefined {
    if (partners[step]) return PARTS;
    return this.undone.find(other => other < step && this.steps.partInfo[other].obstacle.includes(step));
  }

  /** Answers, for the last step, whether all others are done too. */
  private finish(step: number): boolean {
    const { served, table } = this;
    if (step === table.length) this.deleteTip(String(served ?? step));
    else if (step !== served) this.deleteTip(String(step));
    this.steps = this.steps.with({ done: step });
    return !this.steps.isLostBy(step);
  }

  private async bringBack(thing: Node, parent: Node, home: Point): Promise<void> {
    const free = this.busy();
    await tween(thing)
      .to(BACK, thing.parent!.toLocal(parent.toWorld(home)))
      .start();
    free();
    if (!thing.isValid) return;
    parent.addChild(thing);
    thing.position = home;
    this.pointOutIn(0);
  }

  private async disappoint(): Promise<void> {
    await this.rest(CHEWING);
    this.act('upset');
    await this.talk(this.lines.blame);
    // and why
    if (this.complaint) tell(this.dict.tipNode, this.complaint);
    else this.lookOn();
    await this.rest(CHEWING);
  }
}
