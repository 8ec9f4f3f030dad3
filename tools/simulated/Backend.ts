import { createHash } from 'node:crypto';

/** How the back-end fares: it works, refuses everything, talks nonsense, or never answers. */
export type Health = 'well' | 'refusing' | 'garbled' | 'silent';

/** A small back-end of the game, for tests and for the development server. It takes only what the real one would take. */
export class Backend {
  health: Health = 'well';
  switches: Record<string, unknown> = {};
  isShielded = false;
  /** Values by player and key: "openid/user_data". */
  readonly saves = new Map<string, string>();
  readonly scores: { rank_name: string; key: string; score: number }[] = [];
  /** Events of players that the reporting service has, in the order in which they came. */
  readonly reports: Record<string, unknown>[] = [];
  /** What the server for product analytics has, by project. */
  readonly analytics: { project: string; events: Record<string, unknown>[] }[] = [];
  /** Events with such a text are refused, with all that come along with them. */
  refused = /^$/;
  readonly clicks: Record<string, string>[] = [];
  /** Everything that was asked, in order. */
  readonly requests: { path: string; fields: Record<string, string> }[] = [];

  constructor(private readonly secret = '') {}

  /** Nothing means that the line stays silent. */
  answer(method: string, url: string, body: string): { status: number; text: string } | null {
    const path = url.replace(/^https?:\/\/[^/]+\//, '').replace(/\?.*/, '');
    const pairs = (method === 'GET' ? url.replace(/[^?]*\??/, '') : body)
      .split('&')
      .filter(Boolean)
      .map(pair => pair.split('=').map(decodeURIComponent));
    const fields = Object.fromEntries(pairs);
    this.requests.push({ path, fields });
    if (this.health === 'silent') return null;
    if (this.health === 'refusing') return { status: 500, text: 'down' };
    if (this.health === 'garbled') return { status: 200, text: '<html>' };
    const keys = pairs.map(([key]) => key);
    if (pairs.some(pair => pair.length !== 2) || keys.join() !== [...keys].sort().join()) return { status: 400, text: 'no sorted form' };
    const data = this.data(path, fields);
    return data === undefined
      ? { status: 404, text: 'unknown or not allowed' }
      : { status: 200, text: JSON.stringify({ status: 0, data }) };
  }

  private data(path: string, fields: Record<string, string>): unknown {
    const { uuid, d_key, d_data } = fields;
    if (/^common\/app-track\/report\/[0-9a-f]{32}$/.test(path)) {
      if (!this.isSigned(fields) || this.refused.test(fields.m_data)) return undefined;
      this.reports.push(...JSON.parse(fields.m_data));
      return {};
    }
    switch (path) {
      case 'common/switch/get':
        return this.switches;
      case 'common/is/is':
        return { shield: Number(this.isShielded) };
      case 'common/game-data/save':
        this.saves.set(`${uuid}/${d_key}`, d_data);
        return [];
      case 'common/game-data/get':
        return this.saves.has(`${uuid}/${d_key}`) ? { [d_key]: this.saves.get(`${uuid}/${d_key}`) } : {};
      case 'common/game-data/multi-user-multi-get':
        return fields.uuids.split(',').map(id => fields.d_keys.split(',').map(key => this.saves.get(`${id}/${key}`) ?? null));
      case 'common/rank/set-score': {
        if (!this.isSigned(fields)) return undefined;
        this.scores.push({ rank_name: fields.rank_name, key: fields.key, score: Number(fields.score) });
        const list = this.scores.filter(s => s.rank_name === fields.rank_name).sort((a, b) => b.score - a.score);
        return { list, total: list.length };
      }
      case 'common/session/check_code':
      case 'common/toutiao/login':
      case 'common/kuaishou/login':
        return { openid: 'player-of-' + fields.code };
      case 'common/h5/check-sign':
        return fields.sign === 'genuine' ? {} : undefined;
      case 'common/share/hit':
        return { share_times: this.requests.filter(r => r.path === path && r.fields.open_id === fields.open_id).length };
      case 'common/share/list':
        return { list: this.requests.filter(r => r.path === 'common/share/hit' && r.fields.open_id === fields.open_id).map(r => r.fields) };
      case 'common/toutiao/subscribe':
        return {};
      case 'common/toutiao/antidirt':
        return fields.contents.split(',').map(text => text.includes('脏话'));
      case 'common/time':
        return { time: 1_700_000_000 };
      case 'analytics':
        this.analytics.push({ project: fields.project, events: JSON.parse(fields.events) });
        return {};
      case 'common/app-track/click':
        this.clicks.push(fields);
        return {};
      default:
        return undefined;
    }
  }

  private isSigned({ sign, ...fields }: Record<string, string>): boolean {
    const text = Object.keys(fields)
      .sort()
      .map(key => `${key}=${fields[key]}`)
      .join('&');
    return (
      sign ===
      createHash('md5')
        .update(text + this.secret)
        .digest('hex')
    );
  }
}
