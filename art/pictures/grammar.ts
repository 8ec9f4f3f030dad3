/**
 * Reads what a picture looks like.
 *
 *   onion, cut                 a thing and its states, in any order: "cut onion" is the same
 *   3 eggs                     several
 *   red bowl: milk             a vessel, its colour, its contents; colours may also be written as #e2574b
 *   bowl: rice & fried egg     mixed contents
 *   pot: soup on the stove     one thing on another
 *   chopping board + knife     a thing with another before it
 *   lid on pot: soup
 *   inside glass: some milk    the contents alone ("little" and "some" fill less of something clear)
 *   woman, angry               a person and her mood
 *   speech bubble: noodles     an interface piece that shows something
 *   red and white kitchen at night: palm tree
 *                              a place: walls, furniture, time of day, and what is seen through its window
 */
import { box, centred, darker, lighter, line } from '../draw.ts';
import { inkOf } from '../ink.ts';
import type { Food } from './foods.ts';
import { type Figure, figureArt, type Mood, moods } from './people.ts';
import { heap } from './pieces.ts';
import type { Time } from './places/index.ts';
import { states } from './states.ts';
import type { Stretched } from './stretched.ts';
import { helping, puddle, type Stuff } from './stuff.ts';
import { contentsOf } from './vessels.ts';
import { colours, otherNames, stateNames, timeNames, type Word, words } from './words.ts';

/** Either a drawing in the box of 128, which keeps its shape, or one that fills any box. */
export interface Picture {
  art: string;
  stretched?: Stretched;
  lean?: number;
}
interface Phrase {
  name: string;
  word?: Word;
  states: string[];
  mood?: Mood;
  colour?: string;
  /** Of furniture, when two colours are named. */
  second?: string;
  time?: Time;
  count: number;
  level?: number;
  unknown: string[];
}

const fillers = new Set('a an the of with small big large full empty fresh old new whole single cooking xiao da'.split(' '));
const joining = new Set('and at in by'.split(' '));
const levels: Record<string, number> = { little: 0.25, some: 0.55 };
const numbers: Record<string, number> = { two: 2, three: 3, four: 4, five: 5, six: 6, seven: 7 };
/** Done to food, so they go to the contents of a vessel; all others go to the whole. */
const ofFood = new Set([
  'cut',
  'sliced',
  'diced',
  'minced',
  'shredded',
  'peeled',
  'raw',
  'boiled',
  'fried',
  'baked',
  'burnt',
  'frozen',
  'piled',
  'grilled',
  'floured',
]);

function known(name: string): string | undefined {
  const singular = [name, name.replace(/ies$/, 'y'), name.replace(/es$/, ''), name.replace(/s$/, '')];
  return singular.find(n => words.has(n)) ?? singular.map(n => otherNames.get(n)).find(Boolean);
}

function colourOf(run: string): string | undefined {
  const [, shade, plain] = /^(light|dark) (\w+)$/.exec(run) ?? [];
  if (colours[plain]) return shade === 'light' ? lighter(colours[plain], 0.5) : darker(colours[plain], 0.45);
  return colours[run] ?? (/^#[\da-f]{6}$/.test(run) ? run : undefined);
}

/** Words that mean something together, as few as possible left over: "fried chicken wings" are wings that are fried. */
function runsOf(tokens: string[]): string[] {
  const best: { unknown: number; runs: string[] }[] = [];
  best[tokens.length] = { unknown: 0, runs: [] };
  for (let i = tokens.length - 1; i >= 0; i--) {
    best[i] = { unknown: Number.POSITIVE_INFINITY, runs: [] };
    for (let length = Math.min(4, tokens.length - i); length > 0; length--) {
      const run = tokens.slice(i, i + length).join(' '),
        rest = best[i + length],
        unknown = rest.unknown + (hasMeaning(run) ? 0 : length === 1 ? 1 : Number.POSITIVE_INFINITY);
      if (unknown < best[i].unknown) best[i] = { unknown, runs: [run, ...rest.runs] };
    }
  }
  return best[0].runs;
}
const stateOf = (run: string) => (states[run] ? run : stateNames[run]);
const countOf = (run: string) => +run || numbers[run];
const hasMeaning = (run: string) =>
  !!(known(run) || stateOf(run) || colourOf(run) || timeNames[run] || levels[run] || countOf(run)) ||
  fillers.has(run) ||
  joining.has(run) ||
  (moods as readonly string[]).includes(run);

function readPhrase(text: string): Phrase {
  const phrase: Phrase = { name: '', states: [], count: 1, unknown: [] };
  for (const run of text.split(',').flatMap(part => runsOf(part.trim().split(/\s+/).filter(Boolean)))) {
    const name = known(run),
      state = stateOf(run),
      colour = colourOf(run);
    if (name && !(phrase.word && (state || colour))) {
      // the last thing named is the one meant: "apple tree", "orange lid"
      if (phrase.word) phrase.colour ??= colourOf(phrase.name);
      phrase.name = name;
      phrase.word = words.get(name);
    } else if (state) phrase.states.push(state);
    else if ((moods as readonly string[]).includes(run)) phrase.mood = run as Mood;
    else if (colour && phrase.colour) phrase.second = colour;
    else if (colour) phrase.colour = colour;
    else if (timeNames[run]) phrase.time = timeNames[run];
    else if (levels[run]) phrase.level = levels[run];
    else if (countOf(run)) phrase.count = countOf(run);
    else if (!fillers.has(run) && !joining.has(run)) phrase.unknown.push(run);
  }
  return phrase;
}

const foodArt = (food: Food) =>
  food.kind === 'thing' ? food.art : food.kind === 'liquid' ? puddle(food.colour) : helping({ x: 64, y: 74, rx: 58, ry: 34 }, [food]);
const blank = '<g/>';
const tile = box(6, 6, 116, 116, 22, '#d9cfc0', 5) + line('M46 50c0-26 38-24 36 0-2 14-18 14-18 30M64 96v1', '#ffffff', 11);

/** One thing without a box that it must fill. */
async function draw({ word, states: done, mood, colour, count }: Phrase, contents: Stuff[] = []): Promise<string> {
  const art = !word
    ? tile
    : word.figure
      ? figureArt(word.figure(mood, colour))
      : word.vessel
        ? word.vessel(contents, colour)
        : word.food
          ? foodArt(word.food)
          : word.painted
            ? word.painted(colour)
            : word.stretched!(128, 128, colour);
  const changed = await apply(art, done, word?.food);
  return count > 1 ? heap(changed, count) : changed;
}
const isCut = (state: string) => /^(cut|sliced|diced|minced|shredded)$/.test(state);
async function apply(art: string, done: string[], food?: Food): Promise<string> {
  // cut first, then fried: "fried, sliced potato"
  for (const state of done.toSorted((a, b) => +isCut(b) - +isCut(a))) art = states[state](art, food, await inkOf(art));
  return art;
}

/** The contents of a vessel. */
async function stuff(phrase: Phrase): Promise<Stuff> {
  const food = phrase.word?.food,
    cut = phrase.states.some(s => ofFood.has(s));
  const { level } = phrase;
  if (food && food.kind !== 'thing' && !cut) return { ...food, level, colour: phrase.colour ?? food.colour };
  if (!phrase.word && phrase.colour) return { kind: 'liquid', colour: phrase.colour, art: '', many: 1, level };
  return {
    kind: 'thing',
    level,
    art: await draw({ ...phrase, count: 1 }),
    many: phrase.count > 1 ? phrase.count : cut ? 1 : (food?.many ?? 1),
    colour: phrase.colour ?? food?.colour ?? '#e8a04a',
  };
}

async function readThing(text: string): Promise<Picture & { top: number }> {
  const [head, inner] = text.split(':'),
    alone = /^\s*inside /.test(head),
    phrase = readPhrase(head.replace(/^\s*inside /, ''));
  const contents = !inner ? [] : inner.split('&').map(readPhrase);
  if (head.trim() === 'nothing') return { art: blank, top: 0 };
  const { word, colour } = phrase,
    top = word?.top ?? 40;
  // "bowl: egg, fried, steaming": fried is the egg, but it is the bowl that steams
  for (const food of contents) {
    phrase.states.push(...food.states.filter(s => !ofFood.has(s)));
    food.states = food.states.filter(s => ofFood.has(s));
  }
  if (word?.place) {
    const setting = { time: phrase.time ?? 'day', colour, second: phrase.second, shows: contents[0] && (await draw(contents[0])) } as const,
      stretched: Stretched = (w, h) => word.place!(w, h, setting);
    return { art: stretched(128, 128), stretched, top };
  }
  const filling = !word && colour && !phrase.unknown.length ? words.get('card')!.stretched! : word?.stretched;
  if (filling) {
    const shown = await Promise.all(contents.map(f => draw(f))),
      low = phrase.name.includes('bubble') ? 0.42 : 0.48;
    const stretched: Stretched = (w, h) =>
      filling(w, h, colour) +
      shown.map((art, i) => centred(art, (w * (i + 0.5)) / shown.length, h * low, Math.min(w / shown.length, h) * 0.66)).join('');
    return { art: stretched(128, 128), stretched, top };
  }
  if (word?.food?.kind === 'liquid' && !phrase.states.length) {
    return { art: foodArt(word.food), stretched: (w, h) => words.get('puddle')!.stretched!(w, h, colour ?? word.food!.colour), top };
  }
  if (word?.vessel || !contents.length) {
    const art = await draw(phrase, await Promise.all(contents.map(stuff)));
    return { art: alone ? contentsOf(art) : art, lean: phrase.count > 1 ? undefined : word?.lean, top };
  }
  return { art: await standing(await draw(contents[0]), await draw({ ...phrase, states: [] }), top), top };
}

/** One drawing on another, whose upper face lies at height `top`; the marks let skeletons move it by itself. */
async function standing(upper: string, lower: string, top: number, widest = 92): Promise<string> {
  const ink = await inkOf(upper),
    scale = Math.min(widest / 115, widest / ink.w);
  return (
    lower +
    `<!--top--><g transform="translate(${64 - (ink.x + ink.w / 2) * scale} ${top + 6 - (ink.y + ink.h) * scale}) scale(${scale})">${upper}</g><!--/top-->`
  );
}
const ON = /\son\s(?:the\s|a\s)?/;
async function readStack(text: string): Promise<Picture> {
  const [first, ...below] = await Promise.all(text.split(ON).map(readThing));
  let pile: Picture = first;
  const isLid = /^\s*(\w+ )?lid /.test(text); // it covers the whole opening
  for (const lower of below)
    pile = { art: await (isLid ? standing(pile.art, lower.art, lower.top + 14, 112) : standing(pile.art, lower.art, lower.top)) };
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
        const [x, y, size] = before[i % before.length],
          edge = Math.min(w, h);
        return centred(o.art, (w * x) / 128, (h * y) / 128, (size * edge) / 128);
      })
      .join('');
  return {
    art: first.art + front(128, 128),
    stretched: first.stretched && ((w, h) => first.stretched!(w, h) + front(w, h)),
  };
}

/** The words of a look that the vocabulary lacks. */
export const unknownWords = (look: string): string[] =>
  look
    .toLowerCase()
    .split('+')
    .flatMap(part => part.split(ON))
    .flatMap(part => part.replace(/^\s*inside /, '').split(/[:&]/))
    .filter(phrase => phrase.trim() !== 'nothing')
    .flatMap(phrase => readPhrase(phrase).unknown);

/** Parts a drawing from what stands on it. */
export function topOf(art: string): { below: string; top?: string } {
  const mark = /<!--top-->(.*?)<!--\/top-->/s;
  return { below: art.replace(mark, ''), top: mark.exec(art)?.[1] };
}
/** For skeletons: what pours out of a vessel or falls off a thing. An open vessel shows its contents. */
export function insideOf(look: string): {
  vessel?: 'open' | 'closed';
  colour?: string;
  piece?: string;
  large?: boolean;
  lip?: [x: number, y: number];
  top?: number;
} {
  const [head, inner] = look.toLowerCase().split(':'),
    outer = readPhrase(head),
    { word, colour } = inner ? readPhrase(inner) : outer,
    food = word?.food;
  const vessel = outer.word?.vessel && (/^(bottle|bag|packet|carton|kettle|teapot)$/.test(outer.name) ? 'closed' : 'open');
  return {
    vessel,
    colour: (inner && colour) || (word?.bits ?? food?.inside?.flesh ?? food?.colour),
    piece: inner && food && (food.kind === 'grain' || food.kind === 'thing') ? food.art : undefined,
    large: food?.kind === 'thing',
    lip: outer.word?.lip,
    top: outer.word?.top,
  };
}
export function figureOf(look: string): Figure | undefined {
  const { word, mood, colour } = readPhrase(look.toLowerCase());
  return word?.figure && ((other = mood) => word.figure!(other, colour));
}

/** What a label or a file name says about a picture: `cj2_yangcong_qie` gives "yangcong qie". */
export function lookOf(name: string): string {
  const isWord = (part: string) =>
    fillers.has(part) || words.has(part) || otherNames.has(part) || !!stateNames[part] || !!states[part] || !!colours[part];
  const split = (part: string): string[] => {
    if (isWord(part)) return [part];
    for (let end = part.length - 1; end > 1; end--) {
      const rest = isWord(part.slice(0, end)) ? split(part.slice(end)) : [];
      if (rest.length && rest.every(isWord)) return [part.slice(0, end), ...rest];
    }
    return [part];
  };
  const label = name.replace(/^.*[./=]/, ''),
    ordinary =
      /^(cj|sp|sk|box|node|touch|move|show|hide|level|bar|food|pour|slide|root|left|right|mark|anim|click|drop|item|swipe|init|layer|view|open|close|closed|fill|on|off|in|out|target|end|img|parent|temp|cur|step|scene|slots?|pieces?|color|jiaoban|pick|turn)$/;
  if (isWord(label.toLowerCase().replace(/[^a-z]/g, ''))) return label.toLowerCase().replace(/[^a-z]/g, '');
  return label
    .replace(/([a-z])([A-Z])/g, '$1_$2')
    .toLowerCase()
    .split(/[^a-z]+/)
    .filter(p => p.length > 1 && !ordinary.test(p))
    .flatMap(split)
    .join(' ');
}
