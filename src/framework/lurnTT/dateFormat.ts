/** In the order in which a pattern is read. */
const parts: [letters: RegExp, read: (date: Date) => number][] = [
  [/M+/, date => date.getMonth() + 1],
  [/d+/, date => date.getDate()],
  [/h+/, date => date.getHours() % 12 || 12],
  [/H+/, date => date.getHours()],
  [/m+/, date => date.getMinutes()],
  [/s+/, date => date.getSeconds()],
  [/q+/, date => Math.floor(date.getMonth() / 3) + 1],
  [/S/, date => date.getMilliseconds()],
];

/**
 * Writes local time by a pattern such as "yyyy-MM-dd HH:mm:ss". `h` counts to 12, `q` is the quarter, `S` milliseconds, `E` to `EEE`
 * the weekday; two letters give two digits. Only the first run of each letter counts.
 */
export function dateFormat(date: Date, pattern: string): string {
  const text = pattern
    .replace(/y+/, run => String(date.getFullYear()).slice(-run.length))
    .replace(/E+/, run => ['', '周', '星期'][Math.min(run.length, 3) - 1] + '日一二三四五六'[date.getDay()]);
  return parts.reduce(
    (rest, [letters, read]) => rest.replace(letters, run => String(read(date)).padStart(Math.min(run.length, 2), '0')),
    text,
  );
}
