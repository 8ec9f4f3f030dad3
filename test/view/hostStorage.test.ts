import { afterEach, expect, test, vi } from 'vitest';
import type { HostMachine } from '../../src/view/hostMachine.ts';
import { hostStorage } from '../../src/view/hostStorage.ts';

afterEach(() => vi.unstubAllGlobals());

const kept = new Map<string, string>();
const byKey = {
  getStorageSync: (key: string) => kept.get(key) ?? '',
  setStorageSync: (key: string, value: string) => void kept.set(key, value),
  removeStorageSync: (key: string) => void kept.delete(key),
};
const byRecord = {
  getStorageSync: ({ key }: { key: string }) => ({ data: kept.get(key) ?? null }),
  setStorageSync: ({ key, data }: { key: string; data: string }) => void kept.set(key, data),
  removeStorageSync: ({ key }: { key: string }) => void kept.delete(key),
};
const asPages = {
  getItem: (key: string) => kept.get(key) ?? null,
  setItem: (key: string, value: string) => void kept.set(key, value),
  removeItem: (key: string) => void kept.delete(key),
};

test.each([
  ['wx', byKey, undefined],
  ['my', byRecord, undefined],
  ['qg', {}, asPages],
])('%s: what is stored is found again', (api, machine, localStorage) => {
  vi.stubGlobal(api, machine);
  vi.stubGlobal('localStorage', localStorage);
  const storage = hostStorage(machine as unknown as HostMachine);
  storage.setItem('coin', '5');
  expect([storage.getItem('coin'), kept.get('coin')]).toEqual(['5', '5']);
  storage.removeItem('coin');
  expect(storage.getItem('coin')).toBe(null);
});
