/** What the maker of a prefab has to mend. Whoever reads the prefab adds file and line. */
export class Mistake extends Error {}

/** The known word that a mistyped one resembles most, as the end of a message. */
export function meant(word: string, known: Iterable<string>): string {
  let best = '';
  let least = Math.max(1, Math.ceil(word.length / 3)) + 1;
  for (const other of known) {
    const d = distance(word, other, least);
    if (d < least) [best, least] = [other, d];
  }
  return best && `; did you mean "${best}"?`;
}
/** How many letters differ or have changed places, as far as it is less than `limit`. */
function distance(a: string, b: string, limit: number): number {
  if (Math.abs(a.length - b.length) >= limit) return limit;
  const rows = [Array.from({ length: b.length + 1 }, (_, i) => i)];
  for (let i = 1; i <= a.length; i++) {
    rows[i] = [i];
    for (let j = 1; j <= b.length; j++) {
      const isSwapped = a[i - 1] === b[j - 2] && a[i - 2] === b[j - 1];
      rows[i][j] = Math.min(
        rows[i][j - 1] + 1,
        rows[i - 1][j] + 1,
        rows[i - 1][j - 1] + (a[i - 1] === b[j - 1] ? 0 : 1),
        isSwapped ? rows[i - 2][j - 2] + 1 : limit,
      );
    }
  }
  return rows[a.length][b.length];
}
