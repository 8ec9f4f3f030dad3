/** Finds what is wrong in prefabs that can be read. */
import { checkLook, checkSound as checkSoundWords } from '../art/check.ts';
import type { Asset, Kind, Named } from './prefab/compile.ts';
import { allNodes, type Prefab, type PrefabNode, type Sound } from './prefab/read.ts';

export const checkAsset = ({ node, look }: Asset): string[] => checkLook(look).map(text => `${node.where}: ${text}`);

export const checkSound = ({ where, name, words = name }: Sound): string[] => checkSoundWords(name, words).map(text => `${where}: ${text}`);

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
