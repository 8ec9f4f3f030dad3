import { Label, Layout, type Node, type Point, Skeleton, Sprite, stopTweens, type Touch, tween } from '../../engine/index.ts';
import { Hand } from '../common/kit/Hand.ts';
import { checkIsIntersection, checkPointInColliderOrNode, nodesApart } from '../common/kit/hits.ts';
import { Ledger } from '../common/kit/Ledger.ts';
import { readSteps, type StepRecord } from '../common/kit/steps.ts';
import { TouchFollower } from '../common/kit/TouchFollower.ts';
import { LevelUtil } from '../common/LevelUtil.ts';
import { beckon, beckonInList } from '../common/pieces/beckon.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { popUp } from '../common/popUp.ts';
import { say, tell } from '../common/say.ts';
import type { Tip } from '../common/ZcTipHelper.ts';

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
  /** Seconds before the rest of it; the tool lies there so long. */
  rest?: number;
  /** Comes while the tool is at work, like what runs out of a bottle; on the hot griddle `boils` comes too, with steam. */
  spills?: string;
  boils?: string;
  /** Goes where the tool passes, from top to bottom. */
  rubs?: string[];
  /** When the tool has done its work. */
  shows?: string[];
  removes?: string[];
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
const FADE = 0.25;
/** Seconds until dirt is rubbed away, about as long as the strokes of the tool take. */
const RUBBING = 0.85;
/** Half the height of the griddle's plate. */
const PLATE = 170;
/** How near to the girl her food must be. */
const REACH = 200;
/** Seconds until she says how she likes it. */
const CHEWING = 1.5;
/** Where her food stands, from the middle of her face, and its size there. */
const BEFORE_HER = { x: 0, y: -125 },
  SERVED = 0.6;
/** Seconds until the list has brought the due thing into view. */
const SCROLLING = 0.6;

/**
 * A griddle to clean and cook on with things out of a list. A step out of turn is refused, or it is taken and spoils the dish: the
 * girl says so at once, and the player may cook on until she has tasted it, or begin anew.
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
  protected drag(thing: Node, use: () => boolean, lift = 0, taken = () => {}, pulled?: (touch: Touch) => boolean): void {
    let home: Point, parent: Node, grip: Point;
    this.follower.listen(thing, {
      lift,
      pulled,
      down: (_, touch) => {
        if (this.isDropping || this.isEnd) return false;
        const { x, y } = thing.worldPosition;
        // out of the list it hangs by its middle
        grip = lift ? { x: 0, y: 0 } : { x: x - touch.x, y: y - touch.y };
        home = thing.position;
        parent = thing.parent!;
        thing.moveTo(this.dict.moveLayer);
        void this.playClickSound();
        this.hand.rest();
        taken();
        return true;
      },
      move: (_, { x, y }) => {
        thing.worldPosition = { x: x + grip.x, y: y + grip.y };
      },
      up: async ({ lost }) => {
        this.isDropping = true;
        if (lost || !(await this.whenIdle()) || !use()) await this.bringBack(thing, parent, home);
        this.isDropping = false;
      },
    });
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

  /** The parts of the mixture are no steps by themselves. */
  private get next(): number | undefined {
    const next = this.undone.find(step => !partners[step] && !this.isLost(step));
    return next === Number(MIXTURE) && !this.dict.content.child(MIXTURE) ? PARTS : next;
  }

  private lookOn(before = ''): void {
    const { next } = this;
    if (next) tell(this.dict.tipNode, before + this.signs[next]);
    this.pointOut();
  }

  /** Shows what is due: in the list, at the switch, or with a hand where it has to be drawn to its neighbour. */
  private pointOut(): void {
    const { next } = this,
      { swich, content } = this.dict;
    beckonInList(content, content.child(String(next)));
    stopTweens(swich);
    swich.scale = 1;
    this.hand.rest();
    if (next === HEAT) beckon(swich);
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
    const { roleArea, itemList } = this.dict,
      last = this.table.length,
      { x, y } = food.parent!.toLocal(roleArea.worldPosition);
    if (nodesApart(food, roleArea) > REACH) return false;
    this.busy();
    this.hand.rest();
    this.follower.ignore(food);
    itemList.active = false;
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

  /** The things lie in any order, but the two that belong together side by side, and neither first nor last. */
  private fillList(): void {
    const { content, pre_listItem, plus } = this.dict,
      items = [...this.words.touchList],
      pair = items.splice(1, 2);
    LevelUtil.fisherYatesShuffle(items);
    items.splice(LevelUtil.getRandomInt(1, items.length), 0, ...pair);
    for (const item of items.filter(({ id }) => id !== MIXTURE)) {
      const cell = pre_listItem.clone(),
        icon = cell.child('icon_Root')!;
      this.label(cell, item);
      content.addChild(cell);
      this.drag(
        icon,
        () => this.use(cell, icon),
        LIFT,
        // by itself it would spoil everything
        () => partners[cell.name] && tell(this.dict.tipNode, this.signs[PARTS]),
        touch => this.isDrawnToPartner(cell, touch),
      );
    }
    content.child(pair[1].id)!.addChild(plus);
    plus.active = true;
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

  private use(cell: Node, icon: Node): boolean {
    const { content, plus, allUsed, [`area_${cell.name}`]: area } = this.dict,
      item = this.itemOf(cell.name)!,
      partner = content.child(partners[item.id] ?? ''),
      isMixed = partner && checkPointInColliderOrNode(partner, icon.worldPosition);
    if (isMixed) this.label(partner, this.itemOf(MIXTURE)!);
    else if (!checkIsIntersection(icon, area)) return false;
    else if (!this.isOpen(Number(item.id))) {
      this.lookOn('等等，');
      return false;
    }
    const place = icon.worldPosition;
    if (partner) plus.active = false;
    icon.destroy();
    cell.destroy();
    // what is due next is brought into view from where it lies now
    content.need(Layout).apply();
    allUsed.active = !content.children.length;
    if (isMixed) this.lookOn();
    else void this.carryOut(item, place);
    return true;
  }

  private async carryOut({ id, audio }: Item, place: Point): Promise<void> {
    const free = this.busy(),
      step = Number(id);
    if (audio) void this.playLevelSound(audio);
    if (id === MIXTURE) this.steps = this.steps.with(...Object.keys(partners).map(part => ({ done: Number(part) })));
    // alone a part is lost for the mixture
    const missed = partners[id] ? PARTS : this.missedBefore(step);
    this.finish(step);
    const isSlip = missed !== undefined && !this.complaint,
      rest = this.rest(0.5);
    // what went wrong can be read until the next step
    if (isSlip) this.spoil(this.mistake(step), missed);
    else this.lookOn();
    for (const result of [this.results[step] ?? []].flat()) await this.show(result, place);
    await rest;
    if (isSlip) this.pointOut();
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

  private async show({ tool, rest = 0, spills, boils, rubs = [], shows = [], removes = [] }: Result, place: Point): Promise<void> {
    if (tool) void this.comeFrom(place, this.dict[tool]);
    const work = [tool ? this.playOnce(tool, rest) : this.rest(rest), ...rubs.map(label => this.rubAway(label))];
    if (spills) {
      await this.rest(0.2);
      void this.fadeIn(spills);
      if (boils && this.isDone(HEAT)) work.push(this.fadeIn(boils), this.playOnce('shuizhengqi'));
    }
    await Promise.all(work);
    await Promise.all([...shows.map(label => this.fadeIn(label)), ...removes.map(label => this.fadeOut(label))]);
  }

  /** A tool goes to work from where it was dropped. */
  private comeFrom(place: Point, tool: Node): Promise<void> {
    const { x, y } = tool;
    tool.worldPosition = place;
    return tween(tool).to(BACK, { x, y }).start();
  }

  /** All that lies in a layer vanishes from top to bottom. */
  private async rubAway(label: string): Promise<void> {
    const layer = this.dict[label],
      { y: middle } = this.dict.areas.worldPosition;
    await Promise.all(
      [...layer.all()].map(async node => {
        const sprite = node.get(Sprite);
        if (!sprite) return;
        Object.assign(sprite, { mode: 'filled', fillType: 'vertical' });
        const part = node.height / (2 * PLATE),
          before = (middle + PLATE - node.worldPosition.y) / (2 * PLATE) - part / 2;
        await tween(sprite)
          .delay(RUBBING * Math.max(0, before))
          .to(RUBBING * Math.min(1, part), { fillRange: 0 })
          .start();
      }),
    );
    layer.active = false;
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

  /** An earlier step that can't be done after it. */
  private missedBefore(step: number): number | undefined {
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
    this.pointOut();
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
