import { AppEvent, events, Label, machine, Sprite } from '../../engine/index.ts';
import type { Answer, NativeAdPlace } from './Adapter.ts';
import { type AdSource, makeAd } from './adSource.ts';
import { type HostAd, logFailure } from './HostApi.ts';

/** What the host brings. */
interface Item {
  adId: string;
  title?: string;
  desc?: string;
  clickBtnTxt?: string;
  imgUrlList?: string[];
}

/** An advert whose texts and picture come from the host and which the game draws itself. */
export class NativeAd {
  isOver = false;
  private readonly ad: HostAd | null;

  constructor(
    source: AdSource,
    private readonly place: NativeAdPlace,
    answer: Answer,
  ) {
    this.ad = makeAd(source, place);
    this.ad?.onLoad?.(result => {
      const item = (result as { adList?: Item[] } | undefined)?.adList?.[0];
      if (item && !this.isOver) this.draw(item);
      answer(0);
    });
    const fail = (error: unknown) => {
      logFailure(error);
      if (this.isOver) return;
      this.hide();
      answer(1);
    };
    this.ad?.onError?.(fail);
    if (this.ad) this.ad.load?.()?.catch(fail);
    else fail('the host made none');
  }

  hide(): void {
    const { container } = this.place;
    if (this.isOver) return;
    this.isOver = true;
    events.offOwner(this);
    if (container.isValid) {
      container.active = false;
      for (const node of container.all()) node.offOwner(this);
    }
    this.ad?.destroy?.();
  }

  private draw(item: Item): void {
    const { container } = this.place;
    const texts = { Title: item.title, Desc: item.desc ?? '', btnText: item.clickBtnTxt ?? '点击查看' };
    for (const [name, text = ''] of Object.entries(texts)) Object.assign(container.child(name)?.get(Label) ?? {}, { text });
    container.active = true;
    void this.drawImage(item.imgUrlList ?? []);

    const { adId } = item;
    this.ad?.reportAdShow?.({ adId });
    // the host wants to know each time that it is in sight again
    events.on(AppEvent.Show, () => this.ad?.reportAdShow?.({ adId }), this);
    container.on('touchstart', () => this.leave(() => this.ad?.reportAdClick?.({ adId })), this);
    container.child('BtnClose')?.on(
      'touchstart',
      touch => {
        touch.stop();
        this.leave();
      },
      this,
    );
  }

  private async drawImage(addresses: string[]): Promise<void> {
    const sprite = this.place.container.child('Image')?.get(Sprite);
    const address = addresses[Math.floor(machine.random() * addresses.length)];
    if (!sprite || !address) return;
    try {
      sprite.frame = { texture: await machine.files.image(address) };
    } catch (error) {
      machine.failed(error);
    }
  }

  private leave(report?: () => void): void {
    report?.();
    this.hide();
    this.place.hideCb?.();
  }
}
