import type { KeyValueStore } from '../engine/index.ts';
import type { HostMachine } from './hostMachine.ts';

/** AliPay takes and gives records, where others take a key and give a text. */
interface RecordStore {
  getStorageSync(options: { key: string }): { data?: unknown };
  setStorageSync(options: { key: string; data: string }): void;
  removeStorageSync(options: { key: string }): void;
}

export function hostStorage(host: HostMachine): KeyValueStore {
  const { localStorage, my } = globalThis as { localStorage?: KeyValueStore; my?: unknown };
  // quick games have the one of web pages
  if (localStorage) return localStorage;
  // hosts answer with an empty text where there is nothing
  const found = (value: unknown) => (value as string | undefined) || null;
  if (host !== my) {
    return {
      getItem: key => found(host.getStorageSync(key)),
      setItem: (key, value) => host.setStorageSync(key, value),
      removeItem: key => host.removeStorageSync(key),
    };
  }
  const store = my as RecordStore;
  return {
    getItem: key => found(store.getStorageSync({ key }).data),
    setItem: (key, data) => store.setStorageSync({ key, data }),
    removeItem: key => store.removeStorageSync({ key }),
  };
}
