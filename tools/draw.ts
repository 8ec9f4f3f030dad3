/**
 * Draws looks, as a level shows them in a box of that size:
 *
 *     npm run draw -- "pot: 6 chicken wings" 520x345
 *     npm run draw -- "brown rice" "rice" 200x150            side by side, to choose between them
 *     npm run draw -- "bottle: oil ~ pour 0.9s" 120x200      moments of each clip, a row a clip
 */
import { mkdirSync } from 'node:fs';
import sharp from 'sharp';
import { checkLook } from '../art/check.ts';
import { wrap } from '../art/ink.ts';
import { Mistake } from '../art/mistake.ts';
import { paint } from '../art/render.ts';
import { framesOf } from '../art/skeletons/frames.ts';
import { makeSkeleton, readSkeletonLook } from '../art/skeletons/index.ts';

const GROUND = '#f6efe2';
/** Pictures in a row, and pixels between them. */
const ROW = 5;
const GAP = 12;
const MOMENTS = 6;
/** Pixels of a moment's picture; clips reach out of their box by half of it. */
const CELL = 200;

const words = process.argv.slice(2);
const isSize = (word: string) => /^\d+x\d+$/.test(word);
const looks = words.filter(word => !isSize(word));
const [w, h] = (words.find(isSize) ?? '256x256').split('x').map(Number);
if (!looks.length) {
  console.error('Write: npm run draw -- "pot: 6 chicken wings" 520x345');
  process.exit(2);
}
const mistakes = looks.flatMap(checkLook);
if (mistakes.length) console.error(mistakes.join('\n'));

const file = `.cache/look/${looks.join(' ').replace(/\W+/g, '-').slice(0, 100)}.png`;
mkdirSync('.cache/look', { recursive: true });
const pictures = await Promise.all(looks.map(look => (look.includes('~') ? strips(look) : paint(look, w, h)))).catch(error => {
  // it was told above
  if (error instanceof Mistake) process.exit(1);
  throw error;
});
const joined =
  pictures.length > 1
    ? sharp(pictures, { join: { across: Math.min(pictures.length, ROW), shim: GAP, background: GROUND } })
    : sharp(pictures[0]);
await joined.flatten({ background: GROUND }).toFile(file);
console.log(file);
if (mistakes.length) process.exitCode = 1;

async function strips(look: string): Promise<Buffer> {
  const skeleton = await makeSkeleton(look, w, h);
  const { clips } = readSkeletonLook(look);
  const scale = CELL / (2 * Math.max(w, h));
  const parts = Array.from({ length: MOMENTS }, (_, i) => i / (MOMENTS - 1));
  const rows = await Promise.all(clips.map(({ name }) => framesOf(skeleton, name, parts)));
  const cells = rows.flatMap((moments, y) =>
    moments.map((svg, x) => `<g transform="translate(${(x + 0.5) * CELL} ${(y + 0.5) * CELL}) scale(${scale})">${svg}</g>`),
  );
  const [width, height] = [MOMENTS * CELL, rows.length * CELL];
  return sharp(
    wrap(`<rect width="${width}" height="${height}" fill="${GROUND}"/>${cells.join('')}`, `0 0 ${width} ${height}`, width, height),
    {
      unlimited: true,
    },
  )
    .png()
    .toBuffer();
}
