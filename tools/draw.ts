/**
 * Draws one look, as a level shows it in a box of that size:
 *
 *     npm run draw -- "pot: 6 chicken wings" 520x345
 *     npm run draw -- "bottle: oil ~ pour 0.9s" 120x200      moments of each clip, a row a clip
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import sharp from 'sharp';
import { checkLook } from '../art/check.ts';
import { wrap } from '../art/ink.ts';
import { paint } from '../art/render.ts';
import { framesOf } from '../art/skeletons/frames.ts';
import { makeSkeleton, readSkeletonLook } from '../art/skeletons/index.ts';

const GROUND = '#f6efe2',
  MOMENTS = 6,
  /** Pixels of a moment's picture; clips reach out of their box by half of it. */
  CELL = 200;

const [look, size = '256x256'] = process.argv.slice(2),
  [w, h] = size.split('x').map(Number);
if (!look || !w || !h) {
  console.error('Write: npm run draw -- "pot: 6 chicken wings" 520x345');
  process.exit(2);
}
const mistakes = checkLook(look);
if (mistakes.length) console.error(mistakes.join('\n'));

const file = `.cache/look/${look.replace(/\W+/g, '-')}.png`;
mkdirSync('.cache/look', { recursive: true });
writeFileSync(
  file,
  await (look.includes('~') ? strips() : paint(look, w, h).then(png => sharp(png).flatten({ background: GROUND }).toBuffer())),
);
console.log(file);
if (mistakes.length) process.exitCode = 1;

async function strips(): Promise<Buffer> {
  const skeleton = await makeSkeleton(look, w, h),
    { clips } = readSkeletonLook(look),
    scale = CELL / (2 * Math.max(w, h)),
    parts = Array.from({ length: MOMENTS }, (_, i) => i / (MOMENTS - 1));
  const rows = await Promise.all(clips.map(({ name }) => framesOf(skeleton, name, parts))),
    cells = rows.flatMap((moments, y) =>
      moments.map((svg, x) => `<g transform="translate(${(x + 0.5) * CELL} ${(y + 0.5) * CELL}) scale(${scale})">${svg}</g>`),
    ),
    [width, height] = [MOMENTS * CELL, rows.length * CELL];
  return sharp(
    wrap(`<rect width="${width}" height="${height}" fill="${GROUND}"/>${cells.join('')}`, `0 0 ${width} ${height}`, width, height),
    {
      unlimited: true,
    },
  )
    .png()
    .toBuffer();
}
