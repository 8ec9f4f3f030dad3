import { machine } from '../engine/index.ts';

/** The machine's storage. It may be full, forbidden or missing: nothing here throws. */
export const LocalStorage = {
  getItem: (key: string): string | null => LocalStorage.readItem(key) ?? null,

  /** Nothing when it can't be read now, which says little about what is there. */
  readItem(key: string): string | null | undefined {
    try {
      return machine.storage.getItem(key);
    } catch {
      return undefined;
    }
  },

  /** Answers whether the value is kept. */
  setItem(key: string, value: string | number): boolean {
    try {
      machine.storage.setItem(key, String(value));
      return true;
    } catch {
      return false;
    }
  },

  removeItem(key: string): void {
    try {
      machine.storage.removeItem(key);
    } catch {
      // then there is nothing to remove either
    }
  },
};
