import { Graphics, Node, Scene } from '../../engine/index.ts';
import { bms } from '../Bms.ts';
import { tips } from '../ui/Tips.ts';
import type { AdSource } from './adSource.ts';
import type { CoverManner } from './CoverAd.ts';
import type { HostApi } from './HostApi.ts';

/** What OPPO's and vivo's quick games have in common. */

/** Tells reviewers why a video may not come. */
export function explainToReviewers(): void {
  if (bms.checkKey('isAuditing')) tips.show('审核期间广告可能无法播放');
}

/** These interstitials cover a part of the screen only. Meanwhile the rest is dark. */
export function maskedInsert(sdk: HostApi): CoverManner & Partial<AdSource> {
  let mask: Node | null = null;
  return {
    maker: 'createCustomAd',
    isReady: true,
    options() {
      const { windowWidth = 0, windowHeight = 0 } = sdk.getSystemInfoSync?.() ?? {};
      return { style: { top: (windowHeight * 352) / 1334 + 50, width: windowWidth } };
    },
    covers() {
      const { root } = Scene.current;
      mask = new Node('InsertMask');
      Object.assign(mask, { width: root.width, height: root.height });
      mask.add(Graphics).rect(mask.box(), { fill: 0, opacity: 0.7 });
      root.addChild(mask);
    },
    closes() {
      mask?.destroy();
    },
  };
}
