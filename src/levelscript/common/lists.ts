import { machine } from '../../engine/index.ts';

/** Shuffles the list itself. */
export function fisherYatesShuffle<T>(list: T[]): T[] {
  for (let n = list.length - 1; n >= 0; n--) {
    const j = Math.floor(machine.random() * (n + 1));
    [list[n], list[j]] = [list[j], list[n]];
  }
  return list;
}

/** Of dates, lists and plain objects. */
export function deepCopy<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value;
  if (value instanceof Date) return new Date(value) as T;
  if (Array.isArray(value)) return value.map(deepCopy) as T;
  return Object.fromEntries(Object.entries(value).map(([key, part]) => [key, deepCopy(part)])) as T;
}
