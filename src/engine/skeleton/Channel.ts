/**
 * One number that changes over time, such as a bone's x. Each key is a row of numbers:
 *
 *   time, value, 1 / seconds to the next key, then ax, bx, cx and ay, by, cy
 *
 * From a key on, the way to the next one is the curve of s from 0 to 1:
 *   part of the time = ((ax * s + bx) * s + cx) * s,   value = key's value + ((ay * s + by) * s + cy) * s
 * Steady and stepped ways are curves as well, so that playing has no cases to tell apart.
 */
export interface Channel {
  /** Which of the pose's numbers it sets. */
  readonly target: number;
  /** Time of its last key. */
  readonly end: number;
  readonly keys: Float64Array;
}

const ROW = 9;

/** The way to the next key: steady, held, or two handles (time, value, time, value) in the same units as the keys. */
export type Way = 'steady' | 'stepped' | ArrayLike<number>;

export function makeKeys(times: ArrayLike<number>, values: ArrayLike<number>, ways: Way[]): Float64Array {
  const keys = new Float64Array(times.length * ROW);
  for (let i = 0; i < times.length; i++) {
    const at = i * ROW;
    const seconds = times[i + 1] - times[i];
    const way = ways[i];
    keys[at] = times[i];
    keys[at + 1] = values[i];
    if (!(seconds > 0) || way === 'stepped') continue;
    keys[at + 2] = 1 / seconds;
    const change = values[i + 1] - values[i];
    if (way === 'steady') {
      keys[at + 5] = 1;
      keys[at + 8] = change;
      continue;
    }
    // time never runs backwards on the way
    const part = (time: number) => Math.min(1, Math.max(0, (time - times[i]) / seconds));
    bend(keys, at + 3, part(way[0]), part(way[2]), 1);
    bend(keys, at + 6, way[1] - values[i], way[3] - values[i], change);
  }
  return keys;
}

/** Writes the three factors of a Bézier curve that starts at 0. */
function bend(keys: Float64Array, at: number, handle1: number, handle2: number, end: number): void {
  keys[at + 2] = 3 * handle1;
  keys[at + 1] = 3 * (handle2 - 2 * handle1);
  keys[at] = end - 3 * (handle2 - handle1);
}

/** The value at a time that isn't before the first key. */
export function valueAt(keys: Float64Array, time: number): number {
  let row = 0;
  let end = keys.length / ROW;
  while (end - row > 1) {
    const middle = (row + end) >> 1;
    if (keys[middle * ROW] <= time) row = middle;
    else end = middle;
  }
  const at = row * ROW;
  const part = (time - keys[at]) * keys[at + 2];
  if (part === 0) return keys[at + 1];
  const ax = keys[at + 3];
  const bx = keys[at + 4];
  const cx = keys[at + 5];
  let s = part;
  if (ax !== 0 || bx !== 0) {
    // Newton's steps; where one would leave the stretch that holds the answer, that stretch is halved
    let low = 0;
    let high = 1;
    for (let n = 0; n < 20; n++) {
      const miss = ((ax * s + bx) * s + cx) * s - part;
      if (miss < 1e-7 && miss > -1e-7) break;
      if (miss > 0) high = s;
      else low = s;
      const next = s - miss / ((3 * ax * s + 2 * bx) * s + cx);
      s = next > low && next < high ? next : (low + high) / 2;
    }
  }
  return keys[at + 1] + ((keys[at + 6] * s + keys[at + 7]) * s + keys[at + 8]) * s;
}
