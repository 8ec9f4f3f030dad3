import { Label, type Node, registerComponent, type Timer, tween } from '../../engine/index.ts';
import { LevelUtil } from '../common/LevelUtil.ts';
import { beckonInList, PAUSE } from '../common/pieces/beckon.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { popUp } from '../common/popUp.ts';
import { say, tell } from '../common/say.ts';
import { TipReviveData } from '../common/TipReviveData.ts';
import type { Tip } from '../common/ZcTipHelper.ts';
import { type Moment, tools } from './Level26997.tools.ts';

const POINTS = 10;
const TOTAL = POINTS * Object.keys(tools).length;
/** So far the finger must rise to take a tool out of the list. */
const LIFT = 10;
/** Seconds to read what went wrong. */
const READING = 3;
/** What the cook says, by the names of the sounds. */
const lines = { 16: '这把刀该不会是上世纪的吧', 17: '完了，这把刀彻底废了', 18: '有了这刀，今年的食神还不是我？' };

/** "修复上世纪的菜刀": fifteen tools make a rusty cleaver as good as new, if they are used in a sensible order. */
export class Level26997 extends PuzzleLevel {
  curScore = 0;
  private tools!: Pieces;
  private tr!: TipReviveData;
  /** A tool was used too early, and the play went on. The knife may still be saved, or not. */
  private isSpoiled = false;
  /** The last tool was used too early. What went wrong can be read until the next one. */
  private isBlamed = false;
  /** Tools that are at work on the knife. */
  private atWork = 0;
  private nudge?: Timer;

  protected override get hints(): readonly Tip[] {
    return Object.entries(tools).map(([id, { name }]) => ({ id, tips: `使用${name}` }));
  }

  /** Left to `use`, which first keeps the moment before: whoever comes back to it needs the hint again. */
  override deleteTip(): void {}

  protected override async solve(): Promise<void> {
    const { ren1, scrollView, handleNode } = this.dict;
    const icons = this.fillList();
    await this.act(ren1, 'daiji');
    await this.talk(16);
    await this.updateScene(2);
    scrollView.active = true;
    this.tr = this.node.need(TipReviveData);
    this.tr.init(this);
    this.tools = new Pieces(this, {
      pieces: icons,
      carried: true,
      lift: LIFT,
      zone: handleNode,
      middle: true,
      when: id => this.isCanUse(id),
      wrong: () => this.next && this.tell(`等等，${tools[this.next].sign}`),
      landed: (id, icon) => void this.use(id, icon),
    });
    this.guide();
    await this.tools.play();
    while (this.atWork && !this.isEnd) await this.rest(0.1);
  }

  protected override async finale(): Promise<void> {
    const { '13xx': restored, scrollView, ren4, msg } = this.dict;
    restored.active = true;
    scrollView.active = msg.active = false;
    await this.rest(1);
    await this.updateScene(4);
    LevelUtil.playSpineCallBack(ren4, 'daiji3', true);
    await this.talk(18);
    await this.rest(1.5);
  }

  /** Goes back to the moment before the first tool that was used too early. */
  revive(): void {
    const { sv_content } = this.dict;
    const used = sv_content.children.filter(item => !item.active);
    this.tr.revive();
    this.showScore();
    for (const item of used) if (item.active) this.tools.recall(item.child(item.name.replace('item', 'icon'))!);
    this.verdict = undefined;
    this.isSpoiled = this.isBlamed = false;
    this.atWork = 0;
    this.stopPointing();
    this.guide();
  }

  /** The tools lie in any order, but the container and what is poured into it side by side. */
  private fillList(): Node[] {
    const { pre_icons, pre_sv_item, sv_content } = this.dict;
    const ids = LevelUtil.fisherYatesShuffle(Object.keys(tools).filter(id => id !== '4' && id !== '5'));
    ids.splice(2, 0, '4', '5');
    return ids.map(id => {
      const item = pre_sv_item.clone();
      const icon = pre_icons.child(`icon${id}`)!;
      item.name = `item${id}`;
      item.child('name')!.need(Label).text = tools[id].name;
      item.addChild(icon);
      sv_content.addChild(item);
      return icon;
    });
  }

  private itemOf = (id: string | number): Node => this.dict.sv_content.child(`item${id}`)!;
  /** Used tools have left the list. */
  private isUsed = (id: number): boolean => !this.itemOf(id).active;

  private isBarred = (id: string): boolean => tools[id].bars?.some(this.isUsed) ?? false;

  private isCanUse(id: string): boolean {
    return (tools[id].needs?.every(this.isUsed) ?? true) && !this.isBarred(id);
  }

  /** It is still in the list, and will stay there. */
  private isLost(id: string): boolean {
    return !this.isUsed(Number(id)) && (this.isBarred(id) || (tools[id].needs?.some(other => this.isLost(String(other))) ?? false));
  }

  /** The next tool that can be used. */
  private get next(): string | undefined {
    return Object.keys(tools).find(id => !this.isUsed(Number(id)) && !this.isLost(id));
  }

  private async use(id: string, icon: Node): Promise<void> {
    const { after = [], mistake = '', isFatal, work } = tools[id];
    const isTooEarly = !after.every(this.isUsed);
    const isOver = isTooEarly && isFatal;
    this.isBlamed = isTooEarly;
    this.stopPointing();
    this.keep(id, icon);
    super.deleteTip(id);
    if (isTooEarly) this.tell(mistake);
    else this.wear();
    if (isTooEarly && !isOver) {
      this.isSpoiled = true;
      this.failTips(mistake);
      if (Object.keys(tools).some(other => this.isLost(other))) popUp(this.dict.spoiledNote);
    }
    void this.playLevelSound(id);
    this.atWork++;
    await Promise.all([this.show(work), this.rest(isOver ? READING : 0)]);
    // what was missing may have come just in time
    if (isOver && !after.every(this.isUsed)) {
      this.failTips(mistake);
      return void this.playError(undefined, 1, () => this.regret());
    }
    this.atWork--;
    this.curScore += POINTS;
    this.showScore();
    this.guide();
  }

  /** Puts a used tool where a revived player finds it, who comes back to the moment before the first mistake. */
  private keep(id: string, icon: Node): void {
    const item = this.itemOf(id);
    item.addChild(icon);
    icon.position = item.child('frame')!.position;
    icon.active = true;
    if (this.isSpoiled || this.atWork) return;
    item.active = true;
    this.tr.clear();
    this.tr.record();
    item.active = false;
  }

  /** The rust gets less with each right step. */
  private wear(): void {
    const { crust, rust, grime } = this.dict;
    for (const layer of [crust, rust, grime])
      void tween(layer)
        .to(0.5, { opacity: layer.opacity * 0.9 })
        .start();
  }

  /** Says what he sees. Which tool it takes the player may find out, or sees after a while. */
  private guide(): void {
    const { next } = this;
    this.nudge?.cancel();
    if (!next || this.isEnd) return;
    if (!this.isBlamed) this.tell(tools[next].sign);
    this.nudge = this.after(PAUSE, () => beckonInList(this.dict.sv_content, this.itemOf(next)));
  }

  private stopPointing(): void {
    this.nudge?.cancel();
    beckonInList(this.dict.sv_content, null);
  }

  private tell(text: string): void {
    tell(this.dict.msg, text);
  }

  private showScore(): void {
    this.dict.labProgress.need(Label).text = `${this.curScore}/${TOTAL}`;
  }

  private async show(work: readonly Moment[]): Promise<void> {
    let now = 0;
    for (const { at = 0, show = [], hide = [], fade = [], within, slide, dry } of work) {
      if (at > now) await this.rest(at - now);
      now = at;
      for (const label of show) this.dict[label].active = true;
      for (const label of hide) this.dict[label].active = false;
      for (const label of fade) this.fadeOut(this.dict[label], within);
      if (dry) this.after(1, () => this.fadeOut(this.dict[dry]));
      if (slide) void tween(this.dict[slide]).by(0.2, this.dict[slide].children[0].position).start();
    }
  }

  /** The layer itself is gone at once, so that no record finds it half faded. */
  private fadeOut(layer: Node, seconds = 1.5): void {
    if (!layer.active) return;
    const ghost = layer.clone();
    layer.parent!.insertChild(ghost, layer.parent!.children.indexOf(layer));
    layer.active = false;
    void tween(ghost)
      .to(seconds, { opacity: 0 })
      .call(() => ghost.destroy())
      .start();
  }

  /** The cook sees what became of the knife. */
  private async regret(): Promise<void> {
    const { scrollView, ren3, msg } = this.dict;
    scrollView.active = msg.active = false;
    await this.updateScene(3);
    await this.act(ren3, 'daiji2');
    await this.talk(17);
  }

  /** Shows another scene, which is lit when this is over. */
  private async updateScene(index: number): Promise<void> {
    const { scene, cover } = this.dict;
    cover.opacity = 0;
    cover.active = true;
    await tween(cover).to(0.5, { opacity: 255 }).start();
    LevelUtil.setChildrenActive(scene, index - 1);
    await tween(cover).delay(0.5).to(0.5, { opacity: 0 }).start();
    cover.active = false;
    await this.rest(0.5);
  }

  private talk(line: keyof typeof lines): Promise<void> {
    void this.playLevelSound(String(line));
    return say(this.dict.msg, lines[line], 1.5);
  }

  private act(figure: Node, animation: string): Promise<void> {
    return new Promise(resolve => LevelUtil.playSpineCallBack(figure, animation, false, resolve));
  }
}
registerComponent('Level-26997', Level26997);
