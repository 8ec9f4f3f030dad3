import { bms } from '../Bms.ts';
import type { ProjectConfig } from '../Constant.ts';
import { settings } from '../settings.ts';
import type { Answer, NativeAdPlace } from './Adapter.ts';
import { AdHost } from './AdHost.ts';
import { type AdSource, lackOf } from './adSource.ts';
import { hostApi } from './HostApi.ts';
import { NativeAd } from './NativeAd.ts';
import { realNameLogin } from './realName.ts';

/** Height of the banner in the host's pixels. */
const BANNER = 57;

/** Huawei's quick games. */
export class HWPlatform extends AdHost {
  private readonly nativeSource: AdSource;
  /** The latest last. */
  private nativeAds: NativeAd[] = [];

  constructor(release: ProjectConfig) {
    const sdk = hostApi('qg');
    const config = withTestIds(release);
    super(sdk, config, {
      video: { keepsFirst: true, delay: 0.3 },
      banner: {
        options: () => ({ style: { top: (sdk.getSystemInfoSync?.()?.windowHeight ?? 0) - BANNER, left: 0, height: BANNER, width: 360 } }),
      },
    });
    this.nativeSource = { sdk, config, maker: 'createNativeAd', id: 'nativeAdId' };
  }

  showNativeAds(place: NativeAdPlace, answer: Answer = () => {}): void {
    if (lackOf(this.nativeSource)) answer(1);
    else this.nativeAds.push(new NativeAd(this.nativeSource, place, answer));
  }

  realNameLogin(): Promise<0> {
    return realNameLogin(this.sdk, this.config.appid);
  }

  /** Takes away the latest that the player hasn't closed. */
  hideNativeAds(): void {
    this.nativeAds = this.nativeAds.filter(ad => !ad.isOver);
    this.nativeAds.pop()?.hide();
  }
}

/** The operators can make a released game show test adverts. */
const withTestIds = (config: ProjectConfig): ProjectConfig =>
  new Proxy(config, {
    get: (ids, name: keyof ProjectConfig) => (bms.getKey('GM') === 2 && settings.testAdIds[name]) || ids[name],
  });
