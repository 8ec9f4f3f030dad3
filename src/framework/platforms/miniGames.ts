import { adapters } from '../Platform.ts';
import { AliPayPlatform } from './AliPayPlatform.ts';
import { HWPlatform } from './HWPlatform.ts';
import { KSPlatform } from './KSPlatform.ts';
import { MangoTVPlatform } from './MangoTVPlatform.ts';
import { OPPOPlatform } from './OPPOPlatform.ts';
import { QQPlatform } from './QQPlatform.ts';
import { VIVOPlatform } from './VIVOPlatform.ts';
import { WeChatPlatform } from './WeChatPlatform.ts';
import { ZJTDPlatform } from './ZJTDPlatform.ts';

/** The hosts that run the game without a page. */
Object.assign(adapters, {
  VIVO: VIVOPlatform,
  OPPO: OPPOPlatform,
  HUAWEI: HWPlatform,
  ZJTD: ZJTDPlatform,
  QQ: QQPlatform,
  KS: KSPlatform,
  ALI_PAY: AliPayPlatform,
  WX: WeChatPlatform,
  MANGOTV_MINIGANE: MangoTVPlatform,
} satisfies typeof adapters);
