/** What words say about one thing: which it is, how many, in which colour and state. */
import { darker, lighter } from '../draw.ts';
import { type Mood, moods } from './people.ts';
import type { Time } from './places/index.ts';
import { states } from './states.ts';
import { colours, timeNames, type Word, words } from './words.ts';

export interface Phrase {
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
  /** "part 2 of 5" */
  part?: [number: number, of: number];
  /** Thinly, over whatever lies there. */
  scattered?: boolean;
  /** Stirred together with what is named beside it. */
  mixed?: boolean;
  /** What stands behind its ":". */
  contents: Phrase[];
  /** Words that the vocabulary lacks. */
  unknown: string[];
  /** Words that say nothing about such a thing. */
  idle: string[];
}

const fillers = new Set('a an the of with small big large full empty fresh old new whole single cooking'.split(' '));
const joining = new Set('and at in by'.split(' '));
const levels: Record<string, number> = { little: 0.25, some: 0.55 };
const numbers: Record<string, number> = { two: 2, three: 3, four: 4, five: 5, six: 6, seven: 7 };
/** Done to food, so they go to the contents of a vessel; all others go to the whole. */
export const ofFood = new Set([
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
  'seared',
  'floured',
  'battered',
  'crispy',
  'braised',
  'glazed',
]);

function known(name: string): string | undefined {
  const singular = [name, name.replace(/ies$/, 'y'), name.replace(/es$/, ''), name.replace(/s$/, '')];
  return singular.find(n => words.has(n));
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
      const run = tokens.slice(i, i + length).join(' ');
      const rest = best[i + length];
      const unknown = rest.unknown + (hasMeaning(run) ? 0 : length === 1 ? 1 : Number.POSITIVE_INFINITY);
      if (unknown < best[i].unknown) best[i] = { unknown, runs: [run, ...rest.runs] };
    }
  }
  return best[0].runs;
}
/** They are named with what they consist of: "oil puddle". */
const isLayer = (name?: string) => name === 'puddle' || name === 'streaks' || name === 'sheen';
const countOf = (run: string) => +run || numbers[run];
const partOf = (run: string) => /^part (\d+) of (\d+)$/.exec(run);
const hasMeaning = (run: string) =>
  run === 'scattered' ||
  run === 'mixed' ||
  !!(partOf(run) || known(run) || states[run] || colourOf(run) || timeNames[run] || levels[run] || countOf(run)) ||
  fillers.has(run) ||
  joining.has(run) ||
  (moods as readonly string[]).includes(run);

export function readPhrase(text: string): Phrase {
  const phrase: Phrase = { name: '', states: [], count: 1, contents: [], unknown: [], idle: [] };
  let second = '';
  let named = '';
  for (const run of text.split(',').flatMap(part => runsOf(part.trim().split(/\s+/).filter(Boolean)))) {
    const name = known(run);
    const colour = colourOf(run);
    if (isLayer(name) && phrase.word?.food) Object.assign(phrase, { colour: phrase.word.food.colour, name, word: words.get(name) });
    else if (name && isLayer(phrase.name) && words.get(name)!.food) phrase.colour = words.get(name)!.food!.colour;
    else if (name && !(phrase.word && (states[run] || colour))) {
      // the last thing named is the one meant: "apple tree", "orange lid"
      if (phrase.word && !phrase.colour && colourOf(named)) phrase.colour = colourOf(named);
      else if (phrase.word) phrase.idle.push(phrase.name);
      phrase.name = name;
      phrase.word = words.get(name);
      named = run;
    } else if (states[run]) phrase.states.push(run);
    else if ((moods as readonly string[]).includes(run)) phrase.mood = run as Mood;
    else if (colour && phrase.colour) {
      phrase.second = colour;
      second = run;
    } else if (colour) phrase.colour = colour;
    else if (timeNames[run]) phrase.time = timeNames[run];
    else if (run === 'scattered') phrase.scattered = true;
    else if (run === 'mixed') phrase.mixed = true;
    else if (partOf(run)) phrase.part = [+partOf(run)![1], +partOf(run)![2]];
    else if (levels[run]) phrase.level = levels[run];
    else if (countOf(run)) phrase.count = countOf(run);
    else if (!fillers.has(run) && !joining.has(run)) phrase.unknown.push(run);
  }
  const { word, mood, time } = phrase;
  if (!word?.place) phrase.idle.push(second, time ?? '');
  if (!word?.figure) phrase.idle.push(mood ?? '');
  phrase.idle = phrase.idle.filter(Boolean);
  return phrase;
}
