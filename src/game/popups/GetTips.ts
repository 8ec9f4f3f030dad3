import { bundle, Layout, machine, type Node, registerComponent, Sprite } from '../../engine/index.ts';
import { ConfigName, config, EXCHANGE_TIPS_COIN_COST, language, PopupName, PopupView, popup, report, user } from '../../framework/index.ts';
import { mainLine, payInCoins, spendCoins, watchVideo } from '../economy.ts';
import { write } from '../ui/write.ts';
import { type PlayData, playFields } from './PlayData.ts';

interface Data extends PlayData {
  /** The block of hints to open, counted from 1: the scene that the player has reached. */
  levelScene: number;
}

/** What a hint page says. */
interface PageText {
  devid: number;
  /** Block and page, both counted from 1: "2_3". */
  pageKey: string;
  pageText: string;
}

/** Looks of the strip, in the order of the children of "Frames". */
const Frame = { Block: 0, ShownBlock: 1, ShownPage: 2, Page: 3, Lock: 4 };

/** Places of the dots in a marker, by their number. */
const DOTS = [
  [],
  [0],
  [-14, 14],
  [-27, 0, 27],
  [-42, -14, 14, 42],
  [-52, -27, 0, 27, 52],
  [-75, -45, -15, 15, 45, 75],
  [-79, -52, -27, 0, 27, 52, 79],
  [-100, -75, -45, -15, 15, 45, 75, 100],
];
const markerWidth = (pages: number) => 38 + 29 * (pages - 1);
/** For all markers side by side. */
const ROOM = 590;
/** Seconds. */
const RETRY_PAUSE = 2;

/** Hints of a level on the main line: a block of pages for each of its scenes. Each block is bought once a play. */
export class GetTips extends PopupView<Data> {
  declare list: Node;
  declare item: Node;
  declare dot: Node;
  declare frames: Node;
  declare defaultContent: Node;
  declare pictureContent: Node;
  declare loading: Node;
  declare picture: Node;
  declare textContent: Node;
  declare btnUseVideo: Node;
  declare btnUseCoin: Node;
  declare btnPrev: Node;
  declare btnNext: Node;
  declare btnTips: Node;
  declare btnClose: Node;
  /** Kept when it is known what there is to buy. */
  private lists!: Promise<void>;
  /** Pages of each block. */
  private blocks: number[] = [];
  private texts: PageText[] = [];
  /** By block, for this play. */
  private bought: boolean[] = [];
  private block = 0;
  private page = 0;
  private wanted = '';

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnUseVideo, () => this.clickUseVideoHandle());
    this.bindTouchEndEvents(this.btnUseCoin, () => this.clickUseCoinHandle());
    this.bindTouchEndEvents(this.btnPrev, () => this.turn(-1));
    this.bindTouchEndEvents(this.btnNext, () => this.turn(1));
    this.bindTouchEndEvents(this.btnTips, () => popup.show(PopupName.GET_HAND_TIPS));
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  protected override initView(): void {
    write(this.btnUseCoin.child('Text')!, EXCHANGE_TIPS_COIN_COST);
    this.bought = user.getTempData('tips') ?? [];
    user.setTempData('tips', this.bought);
    this.lists = this.load();
  }

  override onDestroy(): void {
    bundle('hints').release();
  }

  private async load(): Promise<void> {
    const { levelID, levelScene } = this._data;
    const [line, texts] = await Promise.all([mainLine(), config.get<PageText[]>(ConfigName.TIPS)]);
    if (!this.isValid) return;
    const level = line.find(({ devid }) => devid === levelID);
    this.blocks = JSON.parse(level?.tipsPages ?? '[]');
    this.texts = texts.filter(({ devid }) => devid === levelID);
    this.block = Math.max(0, Math.min(levelScene, this.blocks.length) - 1);
    for (const pages of this.blocks) this.addMarker(pages);
    this.list.need(Layout).apply();
    this.list.scale = Math.min(1, ROOM / this.list.width);
    this.refeshTipsPanel();
  }

  private addMarker(pages: number): void {
    const marker = this.item.clone();
    marker.width = markerWidth(pages);
    for (const x of DOTS[pages]) {
      const dot = this.dot.clone();
      Object.assign(dot, { x, y: 2, active: true });
      marker.addChild(dot);
    }
    marker.active = true;
    this.list.addChild(marker);
  }

  private refeshTipsPanel(): void {
    if (!this.isValid || !this.blocks.length) return;
    const show = (node: Node, frame: number) => {
      node.need(Sprite).picture = this.frames.children[frame].need(Sprite).picture;
    };
    this.list.children.forEach((marker, block) => {
      const isShown = block === this.block;
      show(marker, isShown ? Frame.ShownBlock : Frame.Block);
      marker.children.forEach((dot, page) => {
        if (!this.bought[block]) show(dot, page ? Frame.Page : Frame.Lock);
        else show(dot, isShown && page === this.page ? Frame.ShownPage : Frame.Page);
      });
    });
    const isBought = this.bought[this.block] ?? false;
    this.defaultContent.active = !isBought;
    this.pictureContent.active = isBought;
    this.textContent.active = isBought;
    if (isBought) this.showPage(`${this.block + 1}_${this.page + 1}`);
  }

  private showPage(key: string): void {
    const text = this.texts.find(({ pageKey }) => pageKey === key)?.pageText;
    this.textContent.active = Boolean(text);
    write(this.textContent.children[0], text ?? '');
    void this.showPicture(`texture/tips${language.code === 'zh' ? '' : `_${language.code}`}/${this._data.levelID}_${key}`);
  }

  /** The picture asked for last wins. While the network fails it is asked for again and again. */
  private async showPicture(path: string): Promise<void> {
    const sprite = this.picture.need(Sprite);
    const isWanted = () => this.isValid && this.wanted === path;
    this.wanted = path;
    sprite.frame = null;
    this.loading.active = true;
    while (isWanted()) {
      try {
        const frame = await bundle('hints').picture(path);
        if (!isWanted()) return;
        sprite.frame = frame;
        // a page of several pictures has gaps between them
        this.loading.active = false;
        return;
      } catch (error) {
        machine.failed(error);
        await machine.wait(RETRY_PAUSE);
      }
    }
  }

  /** Over the pages of a bought block and on into the next one; what isn't bought is passed at once. */
  private turn(way: 1 | -1): void {
    const { blocks } = this;
    if (!blocks.length) return;
    this.page += way;
    if (!this.bought[this.block] || this.page < 0 || this.page >= blocks[this.block]) {
      this.block = (this.block + way + blocks.length) % blocks.length;
      this.page = way > 0 ? 0 : blocks[this.block] - 1;
    }
    this.refeshTipsPanel();
  }

  private async clickUseCoinHandle(): Promise<void> {
    await this.lists;
    const { block } = this;
    if (this.blocks.length && !this.bought[block] && spendCoins(EXCHANGE_TIPS_COIN_COST)) this.open(block, 'coins');
  }

  /** The player may turn pages until the video ends; the reward is for the block that he tapped on. */
  private async clickUseVideoHandle(): Promise<void> {
    await this.lists;
    const { block } = this;
    if (this.blocks.length && !this.bought[block] && (await watchVideo('tips', playFields(this._data)))) this.open(block, 'video');
  }

  private open(block: number, usetype: string): void {
    // a late video: the player has bought the block meanwhile, or plays no more
    if (this.bought[block] || user.getTempData('tips') !== this.bought) return void payInCoins(EXCHANGE_TIPS_COIN_COST);
    report.reportTree('Level_Tips', { usetype, step: block + 1, ...playFields(this._data) });
    this.bought[block] = true;
    this.refeshTipsPanel();
  }
}
registerComponent('GetTips', GetTips);
