/** Draws the whole vocabulary on contact sheets in .cache/sheets: `npx tsx art/sheets.ts`, or some: `... backgrounds clips`. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { wrap } from './ink.ts';
import { moods, people } from './pictures/people.ts';
import { places } from './pictures/places/index.ts';
import { states } from './pictures/states.ts';
import { words } from './pictures/words.ts';
import { fitAll, toPng } from './render.ts';
import { framesOf } from './skeletons/frames.ts';
import { makeSkeleton } from './skeletons/index.ts';
import { motions } from './skeletons/motions.ts';

const folder = join(import.meta.dirname, '../.cache/sheets');
const wanted = process.argv.slice(2);

const write = (text: string, x: number, y: number, size = 9) =>
  `<text x="${x}" y="${y}" font-size="${size}" text-anchor="middle" font-family="DejaVu Sans, sans-serif" fill="#4a3a2a">${text.replace(/&/g, '&amp;').replace(/>/g, '&gt;')}</text>`;

interface Drawn {
  png: Buffer;
  x: number;
  y: number;
}
/** `pictures` lie over the SVG text: each is painted by itself, since filters take as long as the whole sheet is large. */
async function save(name: string, svg: string, w: number, h: number, pictures: Drawn[] = [], ground = '#f6efe2') {
  mkdirSync(folder, { recursive: true });
  const png = await sharp(wrap(`<rect width="${w}" height="${h}" fill="${ground}"/>${svg}`, `0 0 ${w} ${h}`, w, h), { unlimited: true })
    .composite(pictures.map(({ png, x, y }) => ({ input: png, left: x, top: y })))
    .png({ palette: true, quality: 80, effort: 8 })
    .toBuffer();
  writeFileSync(join(folder, `${name}.png`), png);
  console.log(`${name}: ${w} x ${h}, ${Math.round(png.length / 1024)} KB`);
}
/** Pictures in rows, each with its words. */
async function grid(name: string, looks: string[], cell: number, columns: number, height = cell, shrink = 1) {
  if (wanted.length && !wanted.includes(name)) return;
  const wide = cell + 8;
  const high = height + 18;
  const place = (i: number) => ({ x: (i % columns) * wide + 4, y: Math.floor(i / columns) * high + 4 });
  const pictures = await Promise.all(
    looks.map(async (look, i) => {
      const [w, h] = [cell * shrink, height * shrink];
      const [svg] = (await fitAll([look], w, h)).svgs;
      return { png: await toPng(svg, w, h, 1 / shrink), ...place(i) };
    }),
  );
  const texts = looks.map((look, i) => write(look, place(i).x + cell / 2, place(i).y + height + 10, cell < 90 ? 8 : 9));
  await save(name, texts.join(''), columns * wide, Math.ceil(looks.length / columns) * high + 4, pictures);
}
/** Clips as film strips of eight frames. */
async function strips(name: string, texts: string[]) {
  if (wanted.length && !wanted.includes(name)) return;
  const frames = 8;
  const cell = 62;
  const wide = frames * cell + 24;
  const high = 118;
  const columns = 3;
  const rows = await Promise.all(
    texts.map(async (text, i) => {
      const [w, h] = /bottle|knife|shaker|door|cob|carton/.test(text)
        ? [64, 110]
        : /bowl|pan|pot|wok|rolling/.test(text)
          ? [120, 84]
          : [96, 96];
      const skeleton = await makeSkeleton(text, w, h);
      const moments = await framesOf(
        skeleton,
        skeleton.clips[0].name,
        Array.from({ length: frames }, (_, n) => n / (frames - 1)),
      );
      const x = (i % columns) * wide;
      const y = Math.floor(i / columns) * high;
      return (
        write(text, x + wide / 2, y + 12, 10) +
        moments.map((svg, n) => `<g transform="translate(${x + (n + 0.5) * cell + 10} ${y + 68}) scale(.44)">${svg}</g>`).join('')
      );
    }),
  );
  await save(name, rows.join(''), columns * wide, Math.ceil(texts.length / columns) * high, [], '#c4dccf');
}

const placesInOtherLights = [
  'light blue kitchen in the morning',
  'red kitchen',
  '#8fa3d0 kitchen in the evening',
  'green kitchen at night',
  'orange kitchen: palm tree',
  'pink and white shop counter: ice cream',
  '#8c2f2f shop counter at night: noodle soup',
  'yellow market stall at night',
  '#3d4f7c dining room in the evening',
  'blue empty room at night: snowman',
  'pond at dawn',
  'terrace in the evening',
  'harbour at night',
  'street at night',
  'turquoise beach bar',
  'field: tulip',
];
const all = [...words.keys()].filter(w => !w.endsWith(' juice') && !places[w]);
const food = all.filter(w => words.get(w)!.food);
const rest = all.filter(w => !words.get(w)!.food);
await grid('pictures-food', food, 58, 22);
await grid('pictures-things', rest.slice(0, rest.indexOf('spatula')), 58, 22);
await grid('pictures-tools-people-vessels', rest.slice(rest.indexOf('spatula')), 72, 16);
await grid('backgrounds', [...Object.keys(places), ...placesInOtherLights], 130, 10, 231, 750 / 130);
for (const way of ['cut', 'sliced', 'diced'])
  await grid(
    `food-${way}`,
    food.filter(w => words.get(w)!.food!.inside).map(w => `${way} ${w}`),
    72,
    16,
  );
await grid(
  'states-and-moods',
  [
    ...Object.keys(states).map(
      (state, i) => `${state} ${['onion', 'tomato', 'carrot', 'beef', 'potato', 'shrimp', 'corn', 'fish'][i % 8]}`,
    ),
    ...moods.map(m => `otter, ${m}`),
    ...moods.map(m => `woman, ${m}`),
    'bowl: milk',
    'red bowl: rice & fried egg',
    'plate: tomato, sliced',
    'wok: diced carrot & peas',
    'pot: soup on the stove',
    'lid on blue pot',
    'glass pot: some popcorn',
    'glass: orange juice',
    'blender: some strawberry',
    'bottle: chilli sauce',
    'jar: honey',
    'bag: flour',
    'carton: milk',
    'packet: noodles',
    'tray: 5 cookies',
    'basket: apples',
    'crate: 3 cabbages',
    'spoon: sugar',
    'ladle: soup',
    'steamer: 3 buns',
    'bucket: fish',
    'chopping board + knife',
    'speech bubble: noodles',
    'thought bubble: cake',
    'green button: star',
  ],
  92,
  13,
);

const examples: Record<string, string> = {
  pour: 'bottle: oil',
  drip: 'tap',
  stir: 'wok: rice',
  shed: 'corn cob > bare cob',
  pluck: 'ripe corn plant > corn plant',
  burst: 'pot: popcorn',
  change: 'egg > fried egg',
  sizzle: 'pan: steak',
  bubble: 'pot: soup',
  steam: 'bun',
  splash: 'bowl: water',
  fire: 'fire',
  melt: 'chocolate > chocolate sauce',
  brush: 'brush',
  knock: 'hammer',
  snip: 'scissors',
  squeeze: 'full lemon squeezer',
  dig: 'spade',
  fly: 'bee',
  sleep: 'otter',
  wave: 'otter',
  startle: 'otter',
  chop: 'knife',
  pound: 'otter cook',
  slice: 'knife',
  roll: 'rolling pin',
  press: 'dough',
  shake: 'salt shaker',
  point: 'hand pointer',
  'swipe down': 'hand pointer',
  bounce: 'egg',
  sway: 'sunflower',
  spin: 'gear',
  'swing open': 'door',
  close: 'door',
  flip: 'fried egg',
  lift: 'cake',
  drop: 'egg',
  appear: 'star',
  vanish: 'star',
  'fade in': 'cake',
  'fade out': 'cake',
  sparkle: 'coin',
  'draw tick': 'tick',
  'draw cross': 'cross',
  'turn hand': 'clock',
  swim: 'fish',
  walk: 'duck',
  idle: 'otter',
  talk: 'woman',
  eat: 'otter',
  happy: 'otter',
  angry: 'old man',
  sad: 'boy',
};
await strips(
  'clips',
  Object.keys(motions).map(motion => `${examples[motion] ?? 'egg'} ~ ${motion} 0.8s`),
);

console.log(
  `people: ${Object.keys(people).length}, words: ${words.size}, states: ${Object.keys(states).length}, motions: ${Object.keys(motions).length}`,
);
