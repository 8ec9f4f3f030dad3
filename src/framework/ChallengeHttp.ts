import * as http from './http.ts';
import { platform } from './Platform.ts';
import { settings } from './settings.ts';

export interface RankPage {
  list: unknown[];
  total: number;
}

/** Rankings, and values kept in the back-end for each player. A failed request answers with an empty result. */
class ChallengeHttp {
  readonly getSign = http.getSign;
  readonly randomString = http.randomString;
  readonly formatPostData = http.formatPostData;
  readonly post = http.post;
  readonly get = http.get;
  readonly sendRequest = http.sendRequest;

  async setScore(ranking: string, key: string, score: number): Promise<RankPage | undefined> {
    const fields = http.signed({ ...this.appName, rank_name: ranking, key, score });
    return this.dataOf(await http.post(settings.rankRoot + 'common/rank/set-score', fields), { list: [], total: 0 });
  }

  async getMultiUserData(ids: string[], keys: string[]): Promise<unknown> {
    const fields = { ...this.appName, uuids: ids, d_keys: keys };
    return this.dataOf(await http.post(settings.dataRoot + 'common/game-data/multi-user-multi-get', fields), []);
  }

  async setUserKey(id: string, key: string, value: string): Promise<unknown> {
    const fields = { ...this.appName, uuid: id, d_key: key, d_data: value };
    return this.dataOf(await http.post(settings.dataRoot + 'common/game-data/save', fields), []);
  }

  private get appName() {
    return { app_name: platform.getConfig()?.app_name ?? '' };
  }

  private dataOf<T>(text: string | null, fallback: T): T | undefined {
    const answer = http.readAnswer(text);
    return answer ? (answer.data as T | undefined) : fallback;
  }
}

export const rankHttp = new ChallengeHttp();
