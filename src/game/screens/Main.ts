import { Button, events, type Node, PageView, registerComponent, Sprite } from '../../engine/index.ts';
import { bms, EventName, fillList, IS_OPEN_HEART, PopupName, popup, report, tips, user, ViewBase } from '../../framework/index.ts';
import { hasOpened, isCleared, isOpen, type MenuEntry, mainLine, opensFrom } from '../economy.ts';
import { parking } from '../parking.ts';
import { payAndPlay, pictureOf, showMainLevel } from '../play.ts';
import { isGiftOffered } from '../popups/Gift.ts';
import { write } from '../ui/write.ts';

/** Levels on a page of the book. */
const PAGE = 9;

/** What the player owns, the book of all levels, and the way on with the next one. */
export class Main extends ViewBase {
  declare heart: Node;
  declare coin: Node;
  declare btnSetting: Node;
  declare btnGift: Node;
  declare btnFeedBack: Node;
  declare btnOrders: Node;
  declare ordersLock: Node;
  declare ordersDot: Node;
  declare btnActivitys: Node;
  declare activitysLock: Node;
  declare btnPlay: Node;
  declare playName: Node;
  declare pages: Node;
  declare content: Node;
  declare page: Node;
  declare urgeUpdate: Node;
  declare btnBefore: Node;
  declare btnAfter: Node;
  declare pageText: Node;

  /** The next level, and its place on the main line. */
  private next = { devid: 0, order: 0 };
  /** Fills pages of the book. Far ones wait, so that their pictures don't load for nothing. */
  private readonly unread = new Map<Node, () => void>();

  override onLoad(): void {
    super.onLoad();
    this.heart.add(Button);
    this.showPurse({ heart: true, coin: true });
    const opens = (button: Node, name: string, data = {}) => this.bindTouchEndEvents(button, () => popup.show(name, data));
    opens(this.heart, PopupName.GET_HEART, { inMain: false });
    opens(this.btnSetting, PopupName.Setting, { levelTheme: 0 });
    opens(this.btnGift, PopupName.Gift);
    opens(this.btnFeedBack, PopupName.FeedBack);
    this.bindTouchEndEvents(this.btnOrders, () => showExtra('orders', PopupName.Orders));
    this.bindTouchEndEvents(this.btnActivitys, () => showExtra('themes', PopupName.Activitys));
    this.bindTouchEndEvents(this.btnPlay, () => {
      const { devid, order } = this.next;
      return payAndPlay(() => showMainLevel(devid, order), this.heart);
    });
    this.bindTouchEndEvents(this.btnBefore, () => this.book.current--);
    this.bindTouchEndEvents(this.btnAfter, () => this.book.current++);
    this.pages.on('page', () => this.showPage(), this);
    events.on(EventName.REFRESH_VIEW, () => this.initView(), this);
    events.on(EventName.CHANGE_MAIN_ASSETS_STATE, (shown: { heart: boolean; coin: boolean }) => this.showPurse(shown), this);
    void this.initView();
  }

  override onDestroy(): void {
    events.offOwner(this);
  }

  private async initView(): Promise<void> {
    this.btnGift.active = isGiftOffered();
    this.btnFeedBack.active = bms.checkKey('Feedback') && report.isHeard;
    this.btnActivitys.active = !bms.getList('hideTheme').includes(0);

    const line = await mainLine();
    if (!this.isValid || !line.length) return;
    this.ordersLock.active = !hasOpened('orders', line);
    // only for what the list shows: the operators may have hidden the level meanwhile
    this.ordersDot.active = user.get('orders').some(({ state, devid }) => state === 1 && line.some(level => level.devid === devid));
    this.activitysLock.active = !hasOpened('themes', line);
    // after the last level it begins anew
    const order = user.get('levels') % line.length;
    const { name, devid } = line[order];
    const isNew = devid !== this.next.devid;
    this.next = { devid, order };
    write(this.playName, `第${order + 1}关 ${name}`);
    await this.fillBook(line, isNew);
    void parking.preload(devid);
  }

  private showPurse({ heart, coin }: { heart: boolean; coin: boolean }): void {
    this.heart.active = heart && IS_OPEN_HEART;
    this.coin.active = coin;
  }

  // The book.

  private get book(): PageView {
    return this.pages.need(PageView);
  }

  /** `opensAtNext`: otherwise the player leafs on where he is. The last page, for wishes, stays as it is filled in. */
  private async fillBook(line: MenuEntry[], opensAtNext: boolean): Promise<void> {
    const { content, urgeUpdate, book } = this;
    const starts = line.flatMap((_, i) => (i % PAGE ? [] : [i]));
    urgeUpdate.remove();
    this.unread.clear();
    await fillList(content, this.page, starts, (page, start) => {
      this.unread.set(page, () => this.fillPage(page, line.slice(start, start + PAGE), start));
    });
    content.addChild(urgeUpdate);
    if (opensAtNext) {
      book.current = Math.floor(this.next.order / PAGE);
      book.offset = book.current * book.room;
    }
    this.showPage();
  }

  /** Places without a level promise one. */
  private fillPage(page: Node, levels: MenuEntry[], start: number): void {
    const places = Array.from({ length: PAGE }, (_, i) => levels[i]);
    void fillList(page, page.child('Item')!, places, (card, level, i) => {
      card.child('Soon')!.active = !level;
      if (level) this.fillCard(card, level, start + i);
    });
  }

  private fillCard(card: Node, level: MenuEntry, order: number): void {
    const { devid, name } = level;
    const isUnlocked = isOpen(order, devid);
    const part = (path: string) => card.find(path)!;
    write(part('Number/NumberText'), order + 1);
    write(part('Name'), name);
    part('Picture').need(Sprite).picture = pictureOf(level);
    part('Picture').opacity = isUnlocked ? 255 : 150;
    part('Lock').active = !isUnlocked;
    part('Won').active = isCleared(order, devid);
    part('Frame').active = order === this.next.order;
    this.bindTouchEndEvents(card, () => popup.show(PopupName.UnlockMenu, { unlock: isOpen(order, devid), order, ...level }));
  }

  private showPage(): void {
    const { current, pages } = this.book;
    for (const page of pages.slice(Math.max(0, current - 1), current + 2)) {
      this.unread.get(page)?.();
      this.unread.delete(page);
    }
    write(this.pageText, `${current + 1}/${pages.length}`);
    this.btnBefore.active = current > 0;
    this.btnAfter.active = current < pages.length - 1;
  }
}
registerComponent('Main', Main);

async function showExtra(extra: 'orders' | 'themes', name: string): Promise<void> {
  const line = await mainLine();
  if (hasOpened(extra, line)) await popup.show(name);
  else tips.show(`累计通关${opensFrom(extra, line)}关解锁该功能`);
}
