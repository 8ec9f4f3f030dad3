import { type Fields, get, post, randomString, readAnswer, signed } from '../http.ts';
import { settings } from '../settings.ts';

/** The calls of the reporting service. None of them rejects. */
export const Api = {
  /** Tells which advert brought the player. */
  click: (fields: Fields): Promise<string | null> => post(settings.reportRoot + 'common/app-track/click', fields),

  /** Answers whether the service has the events. The address is new each time, so that nothing on the way takes it for a repetition. */
  async report(fields: Fields): Promise<boolean> {
    const address = `${settings.reportRoot}common/app-track/report/${randomString(32, '0123456789abcdef')}`;
    return (await post(address, signed(fields, settings.reportSecret))) !== null;
  },

  /** The service's clock, in the form in which it wants it back. */
  async serverTime(): Promise<string | number | undefined> {
    const answer = readAnswer(await get(settings.reportRoot + 'common/time', {})),
      time = (answer?.data as { time?: unknown } | null | undefined)?.time;
    return typeof time === 'number' || typeof time === 'string' ? time : undefined;
  },
};
