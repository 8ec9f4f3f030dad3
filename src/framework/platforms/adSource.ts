import type { ProjectConfig } from '../Constant.ts';
import { type AdPlace, VideoOutcome } from './Adapter.ts';
import type { AdMakerName, HostAd, HostApi } from './HostApi.ts';

/** Where a kind of advert comes from. */
export interface AdSource {
  sdk: HostApi;
  config: ProjectConfig;
  /** The host's function that makes it. */
  maker: AdMakerName;
  /** The release's id for it. */
  id: 'rewardId' | 'insertId' | 'bannerId' | 'blockAdId' | 'appBoxAdId' | 'nativeAdId';
  /** Option that carries the id, if it isn't `adUnitId`. */
  idKey?: 'posId';
  /** What the host's function gets beside the id. */
  options?(place: AdPlace): object;
}

/** Why there are no such adverts; 0 when there are some. */
export function lackOf({ sdk, config, maker, id }: AdSource): number {
  if (!sdk[maker]) return VideoOutcome.NoService;
  return config[id] ? 0 : VideoOutcome.NoId;
}

/** Null when the host fails to make it. */
export const makeAd = ({ sdk, config, maker, id, idKey, options }: AdSource, place: AdPlace = {}, more?: object): HostAd | null =>
  sdk[maker]!({ [idKey ?? 'adUnitId']: place.id || config[id], ...options?.(place), ...more }) ?? null;
