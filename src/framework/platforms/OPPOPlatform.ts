import type { ProjectConfig } from '../Constant.ts';
import { AdHost } from './AdHost.ts';
import { hostApi } from './HostApi.ts';
import { explainToReviewers, maskedInsert } from './quickGames.ts';

export class OPPOPlatform extends AdHost {
  constructor(config: ProjectConfig) {
    const sdk = hostApi('qg');
    super(sdk, config, {
      video: { opens: explainToReviewers },
      insert: maskedInsert(sdk),
      banner: { maker: 'createCustomAd', options: () => ({ style: { top: 0, width: sdk.getSystemInfoSync?.()?.windowWidth } }) },
    });
  }
}
