import { Label, type Node, rectHolds, registerComponent, tween } from '../../engine/index.ts';
import { TouchFollower } from '../common/kit/TouchFollower.ts';
import { AUDIO_URL } from '../common/LevelConstant.ts';
import { LevelUtil } from '../common/LevelUtil.ts';
import { allowance } from '../common/pieces/allowance.ts';
import { dealer } from '../common/pieces/dealer.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { tell } from '../common/say.ts';

/** What there is to do, in the order in which the things come: what the old woman says when one is taken, and the hint. */
const chores: readonly { line: string; tips: string }[] = [
  { line: '胡萝卜种子，\n撒到插着牌子的地里。', tips: '把种子拖到插着胡萝卜牌子的地里' },
  { line: '番茄苗爱爬竿，\n种到竹竿旁边。', tips: '把番茄苗拖到插着竹竿的地里' },
  { line: '草莓苗怕冷，\n种到盖着草席的地里。', tips: '双击掀开草席，再把草莓苗拖进去' },
  { line: '向日葵都干蔫了，\n快浇浇水！', tips: '把水壶拖到干蔫的向日葵上' },
  { line: '小鸟在偷吃玉米，\n用稻草人吓跑它！', tips: '把稻草人拖到小鸟停着的玉米地里' },
  { line: '杂草比菜还高，\n用锄头锄掉吧！', tips: '把锄头拖到长满杂草的地里' },
  { line: '卷心菜熟了，\n用篮子装起来！', tips: '把篮子拖到卷心菜上' },
  { line: '小南瓜总长不大，\n给它施点肥！', tips: '把肥料拖到小南瓜上' },
  { line: '苹果长得太高，\n把梯子靠到树上！', tips: '把梯子拖到苹果树上' },
  { line: '母鸡要下蛋了，\n抱它回窝里！', tips: '把母鸡拖到鸡窝里' },
];

/** On the mat, from its middle on: there is room for all ten. */
const rests = [250, 145, 40].flatMap(y => [-55, 55, -165, 165].map(x => ({ x, y })));
/** Seconds that a line needs to be read. */
const READING = 1.5;
/** So far from the edge of its bed the middle of a thing still counts as on it. */
const EDGE = 10;

/** "帮老奶奶打理菜园": a garden with ten beds, each of which needs another thing. The third mistake loses. */
export class Level29587 extends PuzzleLevel {
  private pieces!: Pieces;
  private readonly follower = new TouchFollower();
  private done = 0;

  protected override get hints() {
    return chores.map(({ tips }, i) => ({ id: String(i + 1), tips }));
  }

  override onLevelLoad(): void {
    const { bg, areaLayer, btn, wrongText } = this.dict;
    const countMistake = allowance(wrongText, 3, () => this.lose());
    this.pieces = new Pieces(this, {
      pieces: bg.children,
      areas: areaLayer,
      middle: true,
      // the beds lie above the place where the things come to rest
      bounds: { left: -340, right: 340, bottom: -70, top: 830 },
      miss: 'stay',
      taken: ({ name }) => void this.say('thing', chores[Number(name) - 1].line),
      wrong: () => {
        void this.say('wrong', '哎呀，不是放在这里！\n拿起来换个地方。');
        countMistake();
      },
      left: thing => this.clear(thing),
      landed: key => this.tend(key),
    });
    dealer(this, btn, bg.children, -120, { rests, recalls: true });
  }

  protected override async solve(): Promise<void> {
    const { btn, touchBox_Double: cover } = this.dict;
    await this.say('hello', '帮我打理一下菜园吧！');
    await this.rest(1);
    btn.active = true;
    // the first tap lifts a corner; the second may take its time
    this.follower.listen(cover, {
      up: () => {
        if (cover.angle) this.uncover();
        else void tween(cover).to(0.1, { angle: 6 }).start();
      },
    });
    await this.pieces.play();
  }

  protected override async finale(): Promise<void> {
    const { role1, btn } = this.dict;
    btn.active = false;
    await this.rest(READING);
    LevelUtil.playSpineCallBack(role1, 'kaixin', true);
    await this.say('win', '菜园真漂亮，谢谢你！');
    await this.rest(1);
  }

  private lose(): void {
    void this.playError(undefined, 1, async () => {
      await this.rest(1);
      LevelUtil.playSpineCallBack(this.dict.role1, 'shengqi', true);
      await this.say('lose', '我的菜园全乱套了！');
      await this.rest(1);
    });
  }

  /** What was left on a bed or on the mat slips to its lower edge, so that the player sees what is there. */
  private clear(thing: Node): void {
    const { areaLayer, touchBox_Double: cover } = this.dict;
    const below = [cover, ...areaLayer.children].find(one => one.isShown && rectHolds(one.worldBox(), thing.worldPosition));
    if (!below) return;
    const { y } = thing.parent!.toLocal({ x: 0, y: below.worldBox().y + EDGE });
    if (y < thing.y) void tween(thing).to(0.2, { y }).start();
  }

  private uncover(): void {
    const { touchBox_Double: cover, openMat, areaLayer } = this.dict;
    void this.playClickSound();
    cover.active = false;
    openMat.active = areaLayer.child('area_3')!.active = true;
    this.pieces.catchUp();
  }

  /** The bed has got what it needs. */
  private tend(key: string): void {
    const { areaLayer, results, progressText } = this.dict;
    void this.say('right', '对，就是这样！');
    void this.playRemoteSound(AUDIO_URL.SUC);
    for (const before of areaLayer.child(`area_${key}`)!.children) before.active = false;
    void tween(results.child(`img_${key}`)!)
      .to(0.2, { opacity: 255 })
      .start();
    progressText.need(Label).text = `(${++this.done}/${chores.length})`;
  }

  /** A line stays until the next one, which also cuts its voice short. */
  private say(voice: string, text: string): Promise<void> {
    this.stopLevelAllSound();
    void this.playLevelSound(voice);
    tell(this.dict.bubble, text);
    return this.rest(READING);
  }
}
registerComponent('Level-29587', Level29587);
