import type { ProjectConfig } from '../Constant.ts';
import { AdHost } from './AdHost.ts';
import { hostApi } from './HostApi.ts';

/** Has rewarded videos only. */
export class MangoTVPlatform extends AdHost {
  constructor(config: ProjectConfig) {
    super(hostApi('mgtv'), config, { video: { pauses: true, mutes: 'shown', isSpent: true } });
  }
}
