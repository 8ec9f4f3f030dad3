import type { ProjectConfig } from '../Constant.ts';
import { VideoOutcome } from './Adapter.ts';
import { AdHost } from './AdHost.ts';
import { hostApi } from './HostApi.ts';
import { explainToReviewers, maskedInsert } from './quickGames.ts';

export class VIVOPlatform extends AdHost {
  constructor(config: ProjectConfig) {
    const sdk = hostApi('qg');
    super(sdk, config, {
      video: { idKey: 'posId', keepsFirst: true, failure: VideoOutcome.HostError, opens: explainToReviewers },
      insert: maskedInsert(sdk),
      banner: { idKey: 'posId', options: () => ({ style: {} }) },
    });
  }
}
