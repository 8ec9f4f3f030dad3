import { type Node, Scene } from '../../engine/index.ts';
import type { ProjectConfig } from '../Constant.ts';
import type { AdPlace } from './Adapter.ts';
import { AdHost } from './AdHost.ts';
import { type HostApi, hostApi } from './HostApi.ts';

/** Width of the narrowest banner, in the host's pixels. */
const NARROWEST = 300;

export class AliPayPlatform extends AdHost {
  constructor(config: ProjectConfig) {
    const sdk = hostApi('my');
    super(sdk, config, {
      video: { maker: 'createRewardedAd' },
      banner: { options: ({ node }) => (node ? { style: styleOver(node, sdk) } : {}), loads: true },
    });
    this.video.prepare();
  }

  /** Lies over the node that the place names. */
  override showBanner(place: AdPlace = {}): void {
    if (place.node) super.showBanner(place);
  }
}

/** Where a node's box lies in the host's window, in its pixels from the upper left. A node that is too narrow is widened. */
function styleOver(node: Node, sdk: HostApi): Record<'left' | 'top' | 'width', number> {
  const { root } = Scene.current;
  const scale = (sdk.getSystemInfoSync?.()?.windowHeight ?? root.height) / root.height;
  node.width = Math.min(root.width, Math.max(NARROWEST / scale, node.width));
  const { x, y, width, height } = node.worldBox();
  return { left: (x + root.width / 2) * scale, top: (root.height / 2 - y - height) * scale, width: width * scale };
}
