import type { KeyValueStore } from '../engine/index.ts';

/**
 * The browser's storage. Where it is full or forbidden, `setItem` throws; the value is kept all the same until the page
 * closes, so that play can go on.
 */
export function webStorage(): KeyValueStore {
  const unsaved = new Map<string, string>();
  const quietly = <T>(action: () => T): T | null => {
    try {
      return action();
    } catch {
      return null;
    }
  };
  return {
    getItem: key => unsaved.get(key) ?? quietly(() => localStorage.getItem(key)),
    setItem(key, value) {
      unsaved.set(key, value);
      localStorage.setItem(key, value);
      unsaved.delete(key);
    },
    removeItem(key) {
      unsaved.delete(key);
      quietly(() => localStorage.removeItem(key));
    },
  };
}
