import type { Size } from '../../engine/index.ts';
import type { AdPlace, Answer } from './Adapter.ts';
import { type AdSource, lackOf, makeAd } from './adSource.ts';
import { type HostAd, logFailure } from './HostApi.ts';

export interface PlaceManner {
  /** It is shown when it has loaded, otherwise at once. */
  loads?: boolean;
  /** It goes to the middle of the lower edge as soon as the host tells its size. */
  isAtBottom?: boolean;
}

/** `adIntervals`: seconds between two adverts in it. */
export const bottomBanner = (adIntervals: number) => ({
  // out of sight until its size is known
  options: () => ({ style: { left: 9999, top: 9999, width: 300 }, adIntervals }),
  loads: true,
  isAtBottom: true,
});

/** An advert that lies over a part of the screen: a banner, a block of other games. There is one of its kind at most. */
export class PlacedAd {
  private ad: HostAd | null = null;
  /** Whoever waits for it to be shown. */
  private answer: Answer | null = null;

  constructor(private readonly manner: PlaceManner & AdSource) {}

  /** Makes it without showing it. Null where there are no such adverts. */
  prepare(place: AdPlace = {}): HostAd | null {
    if (this.ad || lackOf(this.manner)) return this.ad;
    const ad = makeAd(this.manner, place);
    if (!ad) return null;
    this.ad = ad;
    ad.onLoad?.(() => {
      if (this.manner.loads && this.answer) void this.appear(ad);
    });
    ad.onError?.(error => this.failed(error));
    ad.onResize?.(size => this.settle(ad, size, place));
    ad.onClose?.(() => {
      this.hide();
      place.hideCb?.();
    });
    return ad;
  }

  /** One that is there already is shown again. Answers 0 shown, 1 failed. */
  show(place: AdPlace = {}, answer: Answer = () => {}): void {
    const isNew = !this.ad;
    const ad = this.prepare(place);
    if (!ad) {
      answer(1);
      return;
    }
    this.answer = answer;
    if (isNew && this.manner.loads) return;
    if (place.left && ad.style) ad.style.left = place.left;
    if (place.top && ad.style) ad.style.top = place.top;
    void this.appear(ad);
  }

  hide(keep = false): void {
    this.ad?.hide?.();
    if (keep) return;
    this.ad?.destroy?.();
    this.ad = null;
    this.tell(0);
  }

  private async appear(ad: HostAd): Promise<void> {
    try {
      await ad.show?.();
      this.tell(0);
    } catch (error) {
      this.failed(error);
    }
  }

  private failed(error: unknown): void {
    logFailure(error);
    this.tell(1);
  }

  private tell(code: number): void {
    const { answer } = this;
    this.answer = null;
    answer?.(code);
  }

  private settle(ad: HostAd, { width, height }: Size, { left, top }: AdPlace): void {
    const info = this.manner.sdk.getSystemInfoSync?.();
    if (!this.manner.isAtBottom || !info || !ad.style) return;
    ad.style.left = left || (info.windowWidth - width) / 2;
    ad.style.top = top || info.windowHeight - height;
  }
}
