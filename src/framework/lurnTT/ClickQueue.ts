import type { Delivery } from '../http.ts';
import { Outbox } from '../Outbox.ts';
import { Api } from './Api.ts';

type Click = { t: number } & Record<string, string | number>;

/** Clicks on adverts that brought the player. They were paid for, so they wait until it is known whom they brought, also for the next run. */
export class ClickQueue extends Outbox<Click> {
  protected override readonly batch = 1;

  constructor() {
    super('sdk_clicks');
  }

  protected async send([{ t: _, ...click }]: readonly Click[]): Promise<Delivery> {
    return globalThis.openid ? Api.click({ ...click, lr_opi: globalThis.openid }) : 'failed';
  }
}
