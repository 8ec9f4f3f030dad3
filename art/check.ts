/** Finds what is wrong in prefabs that can be read. */
import { wordsInVain } from './pictures/grammar.ts';
import { colours, otherNames, stateNames, words } from './pictures/words.ts';
import type { Asset, Kind, Named } from './prefab/compile.ts';
import { meant } from './prefab/flags.ts';
import { allNodes, looksOf, type Prefab, type PrefabNode, type Sound } from './prefab/read.ts';
import { readSkeletonLook } from './skeletons/index.ts';
import { motions } from './skeletons/motions.ts';
import { soundFor, soundNames } from './sounds/index.ts';

const vocabulary = [...words.keys(), ...otherNames.keys(), ...Object.keys(stateNames), ...Object.keys(colours)].flatMap(w => w.split(' '));

/** "pointer" alone is unknown, but there is a "hand pointer". */
const longer = (word: string): string | undefined => {
  const name = [...words.keys()].find(w => w.split(' ').includes(word));
  return name && `; did you mean "${name}"?`;
};

export const checkAsset = ({ node, look }: Asset): string[] => checkLook(look).map(text => `${node.where}: ${text}`);

export function checkLook(look: string): string[] {
  const wrong = looksOf(look)
    .map(wordsInVain)
    .flatMap(({ unknown, idle }) => [
      ...unknown.map(word => `no picture for "${word}"${longer(word) ?? meant(word, vocabulary)}`),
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

export const checkSound = ({ where, name, words }: Sound): string[] =>
  soundFor(words) ? [] : [`${where}: no sound for "${words}"${meant(words, soundNames) || `; say what is heard: "${name}=pop"`}`];

export function checkLevel({ root, name }: Prefab, kind: Kind, names: Map<PrefabNode, Named>): string[] {
  const wrong: string[] = [];
  for (const { children } of allNodes(root)) {
    const seen = new Map<string, PrefabNode>();
    for (const child of children) {
      const first = seen.get(child.label);
      if (first) wrong.push(`${child.where}: a second "${child.label}" beside that of ${first.where}; scripts find only the first`);
      else seen.set(child.label, child);
    }
  }
  if (kind !== 'level') return wrong;
  if (!/^[A-Z]/.test(root.flags[0]?.[0] ?? ''))
    wrong.push(`${root.where}: no level component; begin with "level Level-${name} levelID ${name}"`);
  for (const label of ['game', 'cw', 'dg'])
    if (!root.children.some(c => c.label === label)) wrong.push(`${root.where}: the root needs a child "${label}"; "use frame" brings it`);
  if (![...names.values()].some(({ name }) => name.startsWith('!')))
    wrong.push(`${root.where}: no asset is important, so the level never starts; write "!" before the name of what must be seen first`);
  return wrong;
}
