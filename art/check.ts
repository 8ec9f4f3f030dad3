/** Finds words that mean nothing in looks and names of sounds. */
import { meant } from './mistake.ts';
import { looksOf, wordsInVain } from './pictures/grammar.ts';
import { states } from './pictures/states.ts';
import { colours, words } from './pictures/words.ts';
import { readSkeletonLook } from './skeletons/index.ts';
import { motions } from './skeletons/motions.ts';
import { soundFor, soundNames } from './sounds/index.ts';

const vocabulary = [...words.keys(), ...Object.keys(states), ...Object.keys(colours)].flatMap(w => w.split(' '));

/** "pointer" alone is unknown, but there is a "hand pointer". */
const longer = (word: string): string | undefined => {
  const name = [...words.keys()].find(w => w.split(' ').includes(word));
  return name && `; did you mean "${name}"?`;
};

/** Signs that mean something elsewhere in a look. */
const hints: Record<string, string> = { '&': ': it only lays one thing over another in a vessel, as in "plate: toast & butter"' };

export function checkLook(look: string): string[] {
  const wrong = looksOf(look)
    .map(wordsInVain)
    .flatMap(({ unknown, idle }) => [
      ...unknown.map(word => `no picture for "${word}"${hints[word] ?? longer(word) ?? meant(word, vocabulary)}`),
      ...idle.map(word => `${word} changes nothing in "${look}"; leave it out`),
    ]);
  if (look.includes('~')) {
    try {
      const { clips, extras } = readSkeletonLook(look);
      for (const extra of extras) wrong.push(...checkLook(extra.look));
      for (const { motion, tool } of clips) {
        if (!motions[motion]) wrong.push(`no motion "${motion}"${meant(motion, Object.keys(motions))}`);
        if (tool) wrong.push(...checkLook(tool));
      }
    } catch (error) {
      wrong.push((error as Error).message);
    }
  }
  return wrong;
}

/** `name` is the sound's own, before any "=". */
export const checkSound = (name: string, words: string): string[] =>
  soundFor(words) ? [] : [`no sound for "${words}"${meant(words, soundNames) || `; say what is heard: "${name}=pop"`}`];
