import { AppEvent, events, machine } from '../../engine/index.ts';
import { bms } from '../Bms.ts';
import { unixTime } from '../Utils.ts';
import type { Answer } from './Adapter.ts';
import { ask, type HostApi, type ShareContent } from './HostApi.ts';

/** Seconds that a share takes at least. Who is back sooner hasn't shared. */
const LEAST_SHARE = 3;

/** One of the operators' texts and pictures. Without any the host shows its own. */
export function shareContent(): ShareContent {
  const list = bms.getShareList();
  const entry = list[Math.floor(machine.random() * list.length)];
  return entry ? { title: entry.title, imageUrl: entry.image } : {};
}

/** Answers 0 shared, 1 not shared. */
export const share = async (sdk: HostApi, answer?: Answer, more?: object): Promise<void> => {
  const result = await ask(sdk, 'shareAppMessage', { ...shareContent(), ...more });
  answer?.(result ? 0 : 1);
};

/** For hosts that don't tell what came of a share. Answers when the player is back: 0 when it took its time, otherwise 2. */
export function shareAndReturn(sdk: HostApi, answer: Answer): void {
  const begun = unixTime();
  // only the latest share is answered
  events.off(AppEvent.Show, undefined, shareAndReturn);
  events.once(AppEvent.Show, () => answer(unixTime() - begun >= LEAST_SHARE ? 0 : 2), shareAndReturn);
  void ask(sdk, 'shareAppMessage', shareContent());
}

/** Lets the player share from the host's own menu. */
export function offerShareMenu(sdk: HostApi): void {
  void ask(sdk, 'showShareMenu', { withShareTicket: true, menus: ['shareAppMessage', 'shareTimeline'] });
  sdk.onShareAppMessage?.(shareContent);
  sdk.onShareTimeline?.(shareContent);
}
