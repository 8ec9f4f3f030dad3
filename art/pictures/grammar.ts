/**
 * Reads what a picture looks like.
 *
 *   onion, cut                 a thing and its states, in any order: "cut onion" is the same
 *   3 eggs                     several
 *   red bowl: milk             a vessel, its colour, its contents; colours may also be written as #e2574b
 *   bowl: rice & fried egg     contents, side by side
 *   wok: mixed egg & 2 peas    contents, stirred together; two parts of peas
 *   pot: soup on the stove     one thing on another
 *   chopping board + knife     a thing with another before it
 *   lid on pot: soup
 *   inside glass: some milk    the contents alone ("little" and "some" fill less of it)
 *   woman, angry               a person and her mood
 *   speech bubble: noodles     an interface piece that shows something
 *   red and white kitchen at night: palm tree
 *                              a place: walls, furniture, time of day, and what is seen through its window
 */
import { ball, box, centred, line } from '../draw.ts';
import { inkOf, mainColour } from '../ink.ts';
import { dyed, dyedFood } from './dye.ts';
import type { Food } from './foods.ts';
import { type Figure, figureArt } from './people.ts';
import { ofFood, type Phrase, readPhrase } from './phrase.ts';
import { heap, partOf, pieceOf } from './pieces.ts';
import { states } from './states.ts';
import type { Stretched } from './stretched.ts';
import { helping, type Kind, type Stuff, scattered } from './stuff.ts';
import type { Painted } from './tools.ts';
import { contentsOf } from './vessels.ts';
import { type Word, words } from './words.ts';

/** Either a drawing in the box of 128, which keeps its shape, or one that fills any box. */
export interface Picture {
  art: string;
  stretched?: Stretched;
  lean?: number;
}
const foodArt = (food: Food) =>
  food.served
    ? words.get(food.served)!.vessel!([food])
    : food.kind === 'thing'
      ? food.art
      : helping({ x: 64, y: 74, rx: 58, ry: 34 }, [food]);
const blank = '<g/>';
const tile = box(6, 6, 116, 116, 22, '#d9cfc0', 5) + line('M46 50c0-26 38-24 36 0-2 14-18 14-18 30M64 96v1', '#ffffff', 11);

const foodOf = async ({ word, colour }: Phrase): Promise<Food | undefined> =>
  word?.food && colour ? dyedFood(word.food, colour) : word?.food;

/** One thing without a box that it must fill. */
async function draw(phrase: Phrase): Promise<string> {
  const { word, mood, colour, count, part, contents } = phrase;
  const food = await foodOf(phrase);
  let art = !word
    ? tile
    : word.figure
      ? figureArt(word.figure(mood, colour))
      : word.vessel
        ? word.vessel(await stuffs(contents), colour)
        : food
          ? foodArt(food)
          : word.painted
            ? await painted(word.painted, colour)
            : word.stretched!(128, 128, colour);
  art = await apply(art, phrase.states, food);
  if (part) art = partOf(art, await inkOf(art), ...part, food?.inside?.flesh ?? '#fbe6c8');
  if (count > 1) art = heap(art, count, await inkOf(art));
  return contents.length && !word?.vessel ? standing(sideBySide(await Promise.all(contents.map(draw))), art, topOfWord(word)) : art;
}
/** Drawn as large as its box of 128 allows. */
async function snug(phrase: Phrase): Promise<string> {
  const art = await draw(phrase);
  const { x, y, w, h } = await inkOf(art);
  const scale = 124 / Math.max(w, h);
  return `<g transform="translate(64 64) scale(${scale.toFixed(3)}) translate(${(-x - w / 2).toFixed(1)} ${(-y - h / 2).toFixed(1)})">${art}</g>`;
}
const topOfWord = (word?: Word) => word?.top ?? 40;
const sideBySide = (arts: string[]) => arts.map((art, i) => centred(art, (128 * (i + 0.5)) / arts.length, 64, 128 / arts.length)).join('');
/** Some drawings have a colour of their own to change; the others are dyed. */
async function painted(paint: Painted, colour?: string): Promise<string> {
  const art = paint(colour);
  return colour && art === paint() ? dyed(art, colour) : art;
}
const isCut = (state: string) => /^(cut|sliced|diced|minced|shredded)$/.test(state);
async function apply(art: string, done: string[], food?: Food): Promise<string> {
  // cut first, then fried: "fried, sliced potato"
  for (const state of done.toSorted((a, b) => +isCut(b) - +isCut(a))) art = states[state](art, food, await inkOf(art));
  return art;
}

/** One of what is strewn or poured: a grain, a speck of powder, a piece as the knife left it, or a whole thing. */
async function bitOf(phrase: Phrase): Promise<string> {
  const food = await foodOf(phrase);
  const way = phrase.states.find(isCut);
  if (food?.kind === 'grain') return food.art;
  if (food?.isPaste) return ball(64, 64, 56, 46, food.colour, 12);
  if (food?.kind === 'powder') return ball(64, 64, 34, 30, food.colour, 8);
  if (!food || !(way || food.piece)) return draw({ ...phrase, count: 1 });
  const { cuts, inside, art } = food;
  const piece =
    food.piece ??
    (/cut|sliced/.test(way!) ? cuts?.slice : undefined) ??
    (way === 'shredded' ? undefined : cuts?.bit) ??
    (inside ? pieceOf(way!, art, inside, await inkOf(art)) : art);
  const done = phrase.states.filter(state => !isCut(state));
  // twice as large then: of all the glints on a heap, one piece has but a few
  return done.length ? centred(await apply(centred(piece, 64, 64, 64), done, food), 64, 64, 256) : piece;
}

const fineness = ({ word, states }: Phrase) => (word?.food?.kind !== 'thing' ? 0.6 : states.includes('minced') ? 0.7 : 1);

/** One of the contents of a vessel. */
async function stuff(phrase: Phrase): Promise<Stuff> {
  const { word, level, colour } = phrase;
  const food = await foodOf(phrase);
  const changed = phrase.states.some(s => ofFood.has(s));
  if (phrase.scattered) return { kind: 'thing', scattered: true, art: await bitOf(phrase), many: fineness(phrase), colour: '#ffffff' };
  if (food && food.kind !== 'thing' && !changed) return { ...food, level };
  if (!word && colour) return { kind: 'liquid', colour, art: '', many: 1, level };
  const art = await draw({ ...phrase, count: 1 });
  return {
    kind: 'thing',
    level,
    art,
    ink: await inkOf(art),
    count: phrase.count > 1 ? phrase.count : undefined,
    many: phrase.count > 1 ? phrase.count : changed ? 1 : (food?.many ?? 1),
    colour: colour ?? food?.colour ?? '#e8a04a',
  };
}

/** All that is in a vessel: side by side, or stirred into one heap, with seasonings over it. */
async function stuffs(contents: Phrase[]): Promise<Stuff[]> {
  const isStirred = ({ word, scattered }: Phrase) => !!word && word.food?.kind !== 'liquid' && !scattered;
  const stirred = contents.some(phrase => phrase.mixed) ? contents.filter(isStirred) : [];
  const others = await Promise.all(contents.filter(phrase => !stirred.includes(phrase)).map(stuff));
  if (!stirred.length) return others;
  const kinds = await Promise.all(stirred.map(kindOf));
  return [...others, { kind: 'grain', art: kinds[0].art, kinds, many: 1, colour: kinds[0].colour }];
}
/** Beside a cube: what is minced, or a kernel, stays small; strips are long, and slices of meat large. */
const sizeOf = ({ word, states }: Phrase) => {
  const { kind, many = 1, inside } = word!.food ?? {};
  if (kind === 'grain') return Math.min(1.3, many);
  if (states.includes('minced')) return 0.65;
  return states.includes('shredded') ? 1.4 : states.includes('sliced') && inside?.core === 'marble' ? 2 : 1;
};
async function kindOf(phrase: Phrase): Promise<Kind> {
  const art = await bitOf(phrase);
  const parts = phrase.count;
  return {
    art,
    ink: await inkOf(art),
    size: sizeOf(phrase),
    parts,
    bed: parts > 2 ? await stuff({ ...phrase, count: 1 }) : undefined,
    colour: await mainColour(art),
  };
}

/** A thing and what it holds: "speech bubble: bowl: rice & egg" shows a bowl with both. */
function readHolder(text: string): Phrase {
  const [, head, inner] = /^([^:]*):?(.*)$/s.exec(text)!;
  const phrase = readPhrase(head);
  const [before, ...rest] = inner.split(':');
  const held = before.split('&');
  phrase.contents = inner.trim() ? held.map((part, i) => readHolder(i === held.length - 1 ? [part, ...rest].join(':') : part)) : [];
  // "bowl: egg, fried, steaming": fried is the egg, but it is the bowl that steams
  for (const food of phrase.word?.vessel ? phrase.contents : []) {
    phrase.states.push(...food.states.filter(s => !ofFood.has(s)));
    food.states = food.states.filter(s => ofFood.has(s));
  }
  return phrase;
}

/** With the height at which other things stand on it, and the width of a lid for it. */
async function readThing(text: string): Promise<Picture & { top: number; mouth: number }> {
  if (text.trim() === 'nothing') return { art: blank, top: 0, mouth: 0 };
  const alone = /^\s*inside /.test(text);
  const phrase = readHolder(text.replace(/^\s*inside /, ''));
  const { word, colour, contents } = phrase;
  const top = topOfWord(word);
  const mouth = word?.mouth ?? 112;
  if (word?.place) {
    const setting = { time: phrase.time ?? 'day', colour, second: phrase.second, shows: contents[0] && (await snug(contents[0])) } as const;
    const stretched: Stretched = (w, h) => word.place!(w, h, setting);
    return { art: stretched(128, 128), stretched, top, mouth };
  }
  const filling = !word && colour && !phrase.unknown.length ? words.get('card')!.stretched! : word?.stretched;
  if (filling) {
    const shown = await Promise.all(contents.map(snug));
    const low = phrase.name.includes('bubble') ? 0.42 : 0.48;
    const stretched: Stretched = (w, h) =>
      filling(w, h, colour) +
      shown.map((art, i) => centred(art, (w * (i + 0.5)) / shown.length, h * low, Math.min(w / shown.length, h) * 0.66)).join('');
    return { art: stretched(128, 128), stretched, top, mouth };
  }
  if (phrase.scattered) {
    const bit = await bitOf(phrase);
    const stretched: Stretched = (w, h) =>
      scattered(bit, { x: w / 2, y: h / 2, rx: w * 0.46, ry: h * 0.44 }, Math.min(w, h, 160) * 0.17 * fineness(phrase));
    return { art: stretched(128, 128), stretched, top, mouth };
  }
  const art = await draw(phrase);
  return { art: alone ? contentsOf(art) : art, lean: phrase.count > 1 ? undefined : word?.lean, top, mouth };
}

/** One drawing on another, whose upper face lies at height `top`; the marks let skeletons move it by itself. */
async function standing(upper: string, lower: string, top: number, widest = 92): Promise<string> {
  const ink = await inkOf(upper);
  const scale = Math.min(widest / 115, widest / ink.w);
  return (
    lower +
    `<!--top--><g transform="translate(${64 - (ink.x + ink.w / 2) * scale} ${top + 6 - (ink.y + ink.h) * scale}) scale(${scale})">${upper}</g><!--/top-->`
  );
}
const ON = /\son\s(?:the\s|a\s)?/;
async function readStack(text: string): Promise<Picture> {
  const [first, ...below] = await Promise.all(text.split(ON).map(readThing));
  let pile: Picture = first;
  const isLid = /^\s*(\S+ )?lid /.test(text); // it covers the whole opening
  for (const lower of below)
    pile = {
      art: await (isLid
        ? standing(pile.art, lower.art, lower.top + lower.mouth * 0.26 - 8, lower.mouth)
        : standing(pile.art, lower.art, lower.top)),
    };
  return pile;
}

const before = [
  [92, 90, 78],
  [34, 94, 72],
  [96, 36, 60],
  [30, 34, 60],
];

export async function read(look: string): Promise<Picture> {
  const [first, ...others] = await Promise.all(look.toLowerCase().split('+').map(readStack));
  if (!others.length) return first;
  const front = (w: number, h: number) =>
    others
      .map((o, i) => {
        const [x, y, size] = before[i % before.length];
        const edge = Math.min(w, h);
        return centred(o.art, (w * x) / 128, (h * y) / 128, (size * edge) / 128);
      })
      .join('');
  return {
    art: first.art + front(128, 128),
    stretched: first.stretched && ((w, h) => first.stretched!(w, h) + front(w, h)),
  };
}

/** What a look says for nothing: words that the vocabulary lacks, and those that change nothing where they stand. */
export function wordsInVain(look: string): { unknown: string[]; idle: string[] } {
  const all = (phrase: Phrase): Phrase[] => [phrase, ...phrase.contents.flatMap(all)];
  const phrases = look
    .toLowerCase()
    .split('+')
    .flatMap(part => part.split(ON))
    .filter(part => part.trim() !== 'nothing')
    .flatMap(part => all(readHolder(part.replace(/^\s*inside /, ''))));
  return {
    unknown: phrases.flatMap(p => p.unknown),
    idle: phrases.flatMap(p => [...p.idle, ...idleInPlace(p), ...(p.word?.stretched || p.word?.place ? p.states : [])]),
  };
}
/** Not every place has walls to paint or a window to look through. */
function idleInPlace({ word, time = 'day', colour, second, contents }: Phrase): string[] {
  const { place } = word ?? {};
  const setting = { time, colour, second, shows: contents.length ? 'x' : undefined };
  if (!place) return [];
  const changes = (without: Partial<typeof setting>) => place(750, 1334, setting) !== place(750, 1334, { ...setting, ...without });
  return [
    time !== 'day' && !changes({ time: 'day' }) ? time : '',
    colour && !changes({ colour: undefined }) ? 'the colour' : '',
    second && !changes({ second: undefined }) ? 'the second colour' : '',
    contents.length && !changes({ shows: undefined }) ? 'what stands behind ":"' : '',
  ].filter(Boolean);
}

/** Parts a drawing from what stands on it. */
export function topOf(art: string): { below: string; top?: string } {
  const mark = /<!--top-->(.*?)<!--\/top-->/s;
  return { below: art.replace(mark, ''), top: mark.exec(art)?.[1] };
}
/** How large the solid things are in it. */
export type Size = 'grain' | 'crumb' | 'piece' | 'whole';

/** What a vessel holds or a thing consists of, for skeletons. */
export interface Inside {
  vessel?: 'open' | 'closed';
  /** It holds things too, but stirs like a tool. */
  isSpoon: boolean;
  colour?: string;
  /** There is a liquid in it. */
  flows: boolean;
  /** The solid things in it: one of each kind. */
  pieces: string[];
  size: Size;
  lip?: [x: number, y: number];
  top?: number;
  /** The look of the vessel when all has run out. */
  emptied: string;
}
export async function insideOf(look: string): Promise<Inside> {
  const [head, inner = ''] = look.toLowerCase().split(':');
  const outer = readPhrase(head);
  // "soy sauce" comes in a bottle
  const served = outer.word?.food?.served;
  const holder = served ? words.get(served)! : outer.word;
  const name = served ?? outer.name;
  const contents = (inner || outer.word?.holds || '').split(ON)[0].split('&').filter(Boolean).map(readPhrase);
  const solids = contents.filter(({ word }) => word && word.food?.kind !== 'liquid');
  const liquid = contents.find(phrase => !solids.includes(phrase));
  const { word, colour } = liquid ?? contents.at(-1) ?? outer;
  const food = word?.food;
  const thick = solids.filter(s => !s.scattered);
  const falling = thick.length ? thick : solids;
  const isMinced = ({ states }: Phrase) => states.includes('minced');
  const isFine = ({ word }: Phrase) => /grain|powder/.test(word?.food?.kind ?? '') && !word?.food?.isPaste;
  const coarse = falling.filter(phrase => !isFine(phrase));
  const pieces = await Promise.all((coarse.length ? coarse : falling).slice(0, 3).map(bitOf));
  return {
    vessel: holder?.vessel && (/^((open )?bottle|bag|packet|carton|kettle|teapot|spice shaker)$/.test(name) ? 'closed' : 'open'),
    isSpoon: /^(spoon|wooden spoon|ladle|scoop|skimmer)$/.test(name),
    colour: ((inner || /puddle|food colour/.test(name)) && colour) || (word?.bits ?? food?.inside?.flesh ?? food?.colour),
    flows: !!liquid || !pieces.length,
    pieces,
    size: coarse.length ? (coarse.every(isMinced) ? 'crumb' : coarse.some(p => p.states.some(isCut)) ? 'piece' : 'whole') : 'grain',
    lip: holder?.lip,
    top: holder?.top,
    emptied: served ?? head,
  };
}
export function figureOf(look: string): Figure | undefined {
  const { word, mood, colour } = readPhrase(look.toLowerCase());
  return word?.figure && ((other = mood) => word.figure!(other, colour));
}

/** The looks of a picture or skeleton. */
export const looksOf = (look: string): string[] =>
  look
    .split('~')[0]
    .split('>')
    .map(l => l.trim());
