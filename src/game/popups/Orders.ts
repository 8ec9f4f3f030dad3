import { events, type Node, registerComponent, Sprite } from '../../engine/index.ts';
import {
  ConfigName,
  config,
  EventName,
  fillList,
  IS_OPEN_HEART,
  type Order,
  PopupName,
  PopupView,
  popup,
  user,
} from '../../framework/index.ts';
import { claimOrder, type MenuEntry, mainLine, type OrderEntry } from '../economy.ts';
import { pictureOf } from '../play.ts';
import { write } from '../ui/write.ts';

interface Row {
  order: Order;
  reward: OrderEntry;
  level: MenuEntry;
  /** Of the level on the main line. */
  index: number;
}

/** Coins that fly at once, at most. */
const MOST_COINS = 10;

/** The day's orders: levels to play again, and what was earned with them. */
export class Orders extends PopupView {
  declare heart: Node;
  declare coin: Node;
  declare list: Node;
  declare item: Node;
  declare empty: Node;
  declare btnClose: Node;
  /** The shown ones. */
  private orders: Order[] = [];

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
    // a new day brings others
    events.on(EventName.REFRESH_VIEW, () => user.get('orders') !== this.orders && this.initView(), this);
  }

  override onDestroy(): void {
    events.offOwner(this);
  }

  protected override initView(): void {
    this.heart.active = IS_OPEN_HEART;
    void fillList(this.list, this.item, this.rows(), (item, row) => this.fill(item, row));
  }

  /** Without levels that the operators hide: those can't be played. */
  private async rows(): Promise<Row[]> {
    const [line, pool] = await Promise.all([mainLine(), config.get<OrderEntry[]>(ConfigName.ORDER)]);
    this.orders = user.get('orders');
    const rows = this.orders.flatMap(order => {
      const index = line.findIndex(level => level.devid === order.devid);
      const reward = pool.find(({ id }) => id === order.id);
      return index < 0 || !reward ? [] : [{ order, reward, level: line[index], index }];
    });
    if (this.isValid) this.empty.active = !rows.length;
    return rows;
  }

  private fill(item: Node, row: Row): void {
    const { order, reward, level, index } = row;
    const part = (name: string) => item.child(name)!;
    const showReward = (name: string, count: number) => {
      part(name).active = count > 0;
      write(part(name).child('Text')!, `+${count}`);
    };
    part('Picture').need(Sprite).picture = pictureOf(level);
    write(part('CDes'), level.name);
    showReward('RewardCoin', reward.coins);
    showReward('RewardHeart', IS_OPEN_HEART ? reward.hearts : 0);
    part('BtnPlay').active = order.state === 0;
    this.showClaim(item, order);
    this.bindTouchEndEvents(part('BtnPlay'), () => popup.show(PopupName.UnlockMenu, { unlock: true, order: index, ...level }));
    this.bindTouchEndEvents(part('BtnGet'), () => this.claim(item, row));
  }

  private showClaim(item: Node, { state }: Order): void {
    item.child('BtnGet')!.active = state === 1;
    item.child('Done')!.active = state === 2;
  }

  private claim(item: Node, { order, reward }: Row): void {
    if (order.state !== 1) return;
    const { heart, coin } = this;
    const fly = (from: string, to: Node, count: number) => this.fly(item.find(`${from}/Icon`)!, to.child('Icon')!, count);
    const landed = Promise.all([
      fly('RewardHeart', heart, IS_OPEN_HEART ? reward.hearts : 0),
      fly('RewardCoin', coin, Math.min(MOST_COINS, reward.coins)),
    ]);
    claimOrder(
      order.id,
      [reward],
      landed.then(() => {}),
    );
    this.showClaim(item, order);
    events.emit(EventName.REFRESH_VIEW);
  }
}
registerComponent('Orders', Orders);
