import { Button, events, type Node, PageView, registerComponent, Sprite } from '../../engine/index.ts';
import { EventName, fillList, IS_OPEN_HEART, PopupName, popup, user, ViewBase } from '../../framework/index.ts';
import { isOpen, type MenuEntry, mainLine } from '../economy.ts';
import { parking } from '../parking.ts';
import { payAndPlay, pictureOf, showMainLevel } from '../play.ts';
import '../ui/Fit.ts';
import { write } from '../ui/write.ts';

const PAGE = 9;

/** What the player owns, the book of all levels, and the way on with the next one. */
export class Main extends ViewBase {
  declare heart: Node;
  declare coin: Node;
  declare btnSetting: Node;
  declare btnPlay: Node;
  declare playName: Node;
  declare pages: Node;
  declare content: Node;
  declare page: Node;
  declare btnBefore: Node;
  declare btnAfter: Node;
  declare pageText: Node;

  /** The next level, and its place on the main line. */
  private next = { devid: 0, order: 0 };

  override onLoad(): void {
    super.onLoad();
    this.heart.add(Button);
    this.heart.active = IS_OPEN_HEART;
    this.bindTouchEndEvents(this.heart, () => popup.show(PopupName.GET_HEART, { inMain: false }));
    this.bindTouchEndEvents(this.btnSetting, () => popup.show(PopupName.Setting, { levelTheme: 0 }));
    this.bindTouchEndEvents(this.btnPlay, () => this.goOn());
    this.bindTouchEndEvents(this.btnBefore, () => this.book.current--);
    this.bindTouchEndEvents(this.btnAfter, () => this.book.current++);
    this.pages.on('page', () => this.showPageNumber(), this);
    events.on(EventName.REFRESH_VIEW, () => this.initView(), this);
    events.on(
      EventName.CHANGE_MAIN_ASSETS_STATE,
      ({ heart, coin }: { heart: boolean; coin: boolean }) => {
        this.heart.active = heart && IS_OPEN_HEART;
        this.coin.active = coin;
      },
      this,
    );
    void this.initView();
  }

  override onDestroy(): void {
    events.offOwner(this);
  }

  private get book(): PageView {
    return this.pages.need(PageView);
  }

  private async initView(): Promise<void> {
    const line = await mainLine();
    if (!this.isValid || !line.length) return;
    // after the last level the book begins anew
    const order = user.get('levels') % line.length,
      { name, devid } = line[order];
    this.next = { devid, order };
    write(this.playName, `第${order + 1}关 ${name}`);
    const starts = line.flatMap((_, i) => (i % PAGE ? [] : [i]));
    await fillList(this.content, this.page, starts, (page, start) => {
      void fillList(page, page.child('Item')!, line.slice(start, start + PAGE), (item, level, i) => this.fillCard(item, level, start + i));
    });
    const { book } = this;
    book.current = Math.floor(order / PAGE);
    book.offset = book.current * book.room;
    this.showPageNumber();
    void parking.preload(devid);
  }

  private goOn(): Promise<void> {
    const { devid, order } = this.next;
    return payAndPlay(() => showMainLevel(devid, order), this.heart);
  }

  private fillCard(card: Node, level: MenuEntry, order: number): void {
    const { devid, name } = level,
      isUnlocked = isOpen(order, devid),
      isWon = order < user.get('levels') || user.get('levelsPass').includes(devid),
      part = (path: string) => card.find(path)!;
    write(part('Number/NumberText'), order + 1);
    write(part('Name'), name);
    part('Picture').need(Sprite).picture = pictureOf(level);
    part('Picture').opacity = isUnlocked ? 255 : 90;
    part('Lock').active = !isUnlocked;
    part('Won').active = isWon;
    part('Frame').active = order === this.next.order;
    this.bindTouchEndEvents(card, () => popup.show(PopupName.UnlockMenu, { unlock: isUnlocked, order, ...level }));
  }

  private showPageNumber(): void {
    const { current, pages } = this.book;
    write(this.pageText, `${current + 1}/${pages.length}`);
    this.btnBefore.active = current > 0;
    this.btnAfter.active = current < pages.length - 1;
  }
}
registerComponent('Main', Main);
