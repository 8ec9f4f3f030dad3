import { type Delivery, deliver, type Fields, get, newNonce, readAnswer, signed } from '../http.ts';
import { settings } from '../settings.ts';

/** The calls of the reporting service. None of them rejects. */
export const Api = {
  /** Tells which advert brought the player. */
  click: (fields: Fields): Promise<Delivery> => deliver(settings.reportRoot + 'common/app-track/click', fields),

  /** Sends events. The address is new each time, so that nothing on the way takes it for a repetition. */
  report: (fields: Fields): Promise<Delivery> =>
    deliver(`${settings.reportRoot}common/app-track/report/${newNonce()}`, signed(fields, settings.reportSecret)),

  /** The service's clock, in the form in which it wants it back. */
  async serverTime(limit?: number): Promise<string | number | undefined> {
    const answer = readAnswer(await get(settings.reportRoot + 'common/time', {}, limit));
    const time = (answer?.data as { time?: unknown } | null | undefined)?.time;
    return typeof time === 'number' || typeof time === 'string' ? time : undefined;
  },
};
