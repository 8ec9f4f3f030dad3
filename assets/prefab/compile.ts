/** Turns prefabs into the node data that the engine loads, and finds out which assets they name, and where those lie. */

import { inkOf, joined } from '../../art/ink.ts';
import { Mistake } from '../../art/mistake.ts';
import { looksOf, read } from '../../art/pictures/grammar.ts';
import { placed } from '../../art/render.ts';
import { readSkeletonLook } from '../../art/skeletons/index.ts';
import type { ComponentData, NodeData } from '../../src/engine/NodeData.ts';
import { pictureSpec, skeletonSpec, tipPictureAddress } from '../../src/levelscript/common/assetSpec.ts';
import { domain } from '../../src/levelscript/common/LevelConstant.ts';
import { applyFlag, colourOf, textOf } from './flags.ts';
import { allNodes, type Prefab, type PrefabNode, wordsOf } from './read.ts';

/** Levels and tip sheets name their assets for the level runtime; screens name pictures that the engine loads by itself. */
export type Kind = 'level' | 'tip' | 'screen';

const LOCAL = 'bundle/local/';

export interface Asset {
  /** The node that it was made for: its size, and file and line for messages. */
  node: PrefabNode;
  /** From the site's root, without file ending. */
  address: string;
  type: 'picture' | 'skeleton';
  look: string;
}
/** A node's final name and its asset. */
export interface Named {
  name: string;
  asset?: Asset;
  /** The engine loads it, not the level runtime. */
  local?: boolean;
}

const isText = (node: PrefabNode) => node.look.startsWith('"');
const isSkeleton = (node: PrefabNode) => node.look.includes('~');
const has = (node: PrefabNode, ...flag: string[]) => node.flags.some(words => flag.every((word, i) => words[i] === word));

/** The folder in which a level's own assets lie: "f" and its number, if it doesn't name another one. */
export function folderOf(prefab: Prefab): string {
  const level = prefab.root.flags[0] ?? [];
  const at = level.indexOf('folder');
  return at > 0 ? level[at + 1].replaceAll('"', '') : `f${/\d+/.exec(prefab.name)?.[0] ?? prefab.name}`;
}

/** Nodes of one prefab that look the same share a file, named after the first of them. */
export function nameNodes(prefab: Prefab, kind: Kind): Map<PrefabNode, Named> {
  const folder = folderOf(prefab);
  const names = new Map<PrefabNode, Named>();
  const all = allNodes(prefab.root);
  const inGame = new Set(prefab.root.children.filter(c => c.label === 'game').flatMap(allNodes));
  const fixed = new Map(all.flatMap(({ asset, look }) => (asset ? [[asset, look]] : [])));
  const taken = new Map([...fixed.keys()].map(file => [file, '']));
  const fileOf = (node: PrefabNode): string => {
    const { w, h, fitted, look, label } = node;
    if (label.includes('.') || fixed.get(label) === look) return label;
    const drawn = `${w} ${h} ${fitted?.way} ${fitted?.sibling.label} ${looksOf(look)} ${isSkeleton(node) && look}`;
    const base = /^[\w-]+$/.test(label) ? label : label.replace(/[^\w-]+/g, '_');
    let file = base;
    for (let n = 2; taken.has(file) && taken.get(file) !== drawn; n++) file = `${base}_${n}`;
    for (const [other, look] of taken) if (look === drawn) return other;
    taken.set(file, drawn);
    return file;
  };
  for (const node of all) {
    const { label } = node;
    if (!node.look || isText(node)) {
      names.set(node, { name: label });
      continue;
    }
    let file = node.asset ?? fileOf(node);
    const type = isSkeleton(node) ? 'skeleton' : 'picture';
    const asset = (address: string): Asset => ({ node, address, type, look: node.look });
    if (kind === 'tip') {
      if (!file.includes('.')) file = `${folder}.${file}`;
      names.set(node, { name: `${file}=${label}`, asset: asset(domain + tipPictureAddress(file, folder)) });
    } else if (kind === 'level' && (inGame.has(node) || node.asset)) {
      const insets = node.flags.find(([name]) => name === 'sliced');
      if (insets && !file.includes(',')) file = [file, ...insets.slice(1)].join(',');
      const { address } = type === 'picture' ? pictureSpec(file, folder) : skeletonSpec(file, folder);
      // behind the sign of the common folder, which is known only at the very start
      const spec = node.important ? file.replace(/^(c\.)?/, '$1!') : file;
      names.set(node, { name: !inGame.has(node) || spec === label ? label : `${spec}=${label}`, asset: asset(domain + address) });
    } else names.set(node, { name: label, asset: asset(`${LOCAL}${node.asset ?? `${prefab.name}/${file}`}`), local: true });
  }
  return names;
}

/** Gives nodes that lie "in" or "over" a sibling their place and size. */
export async function placeFitted(prefab: Prefab): Promise<void> {
  const ink = async (look: string) => joined(await Promise.all(looksOf(look).map(async l => inkOf((await read(l)).art))));
  for (const node of allNodes(prefab.root)) {
    if (!node.fitted) continue;
    const { sibling } = node.fitted;
    const inner = await ink(node.look);
    const { x, y, scale } = placed(await ink(sibling.look), sibling.w, sibling.h);
    node.w = inner.w * scale;
    node.h = inner.h * scale;
    node.x = sibling.x + x + (inner.x + inner.w / 2) * scale - sibling.w / 2;
    node.y = sibling.y + sibling.h / 2 - y - (inner.y + inner.h / 2) * scale;
  }
}

const rounded = (value: number) => Math.round(value * 100) / 100;

export function nodeData(node: PrefabNode, names: Map<PrefabNode, Named>, mistakes: string[]): NodeData {
  const { name, asset, local } = names.get(node)!;
  const data: NodeData = { name };
  const wrong = (error: unknown) => {
    if (!(error instanceof Mistake)) throw error;
    mistakes.push(`${node.where}: ${error.message}`);
  };
  if (node.x) data.x = rounded(node.x);
  if (node.y) data.y = rounded(node.y);
  if (node.w) data.width = rounded(node.w);
  if (node.h) data.height = rounded(node.h);
  try {
    const shown = isText(node) ? textPart(node, data) : asset && assetPart(node, local ? asset.address.slice(LOCAL.length) : undefined);
    if (shown) data.components = [shown];
    if (shown && !node.w) throw new Mistake(`"${node.label}" needs a size: "${node.label} 0,0 120x90 ${node.look}"`);
  } catch (error) {
    wrong(error);
  }
  for (const words of node.flags) {
    try {
      applyFlag(data, words);
    } catch (error) {
      wrong(error);
    }
  }
  if (node.children.length) data.children = node.children.map(child => nodeData(child, names, mistakes));
  return data;
}

/** `"text" 32 white` */
function textPart(node: PrefabNode, data: NodeData): ComponentData {
  const [text, size = '32', colour = 'white', ...more] = wordsOf(node.look);
  if (more.length || !(+size > 0)) throw new Mistake(`write a text as "${textOf(text)}" 32 white, and all else in brackets behind it`);
  data.color = colourOf(colour);
  return { type: 'Label', text: textOf(text), size: +size };
}

/** Empty for the level runtime to fill, or with the path of a picture in the bundle "local". */
function assetPart(node: PrefabNode, picture?: string): ComponentData {
  if (has(node, 'mask', 'image')) return { type: 'Mask', shape: 'image' };
  if (!isSkeleton(node)) return { type: 'Sprite', ...(picture !== undefined && { picture }) };
  if (picture !== undefined) throw new Mistake('skeletons are for the "game" of levels; use a picture here');
  const { clips } = readSkeletonLook(node.look);
  const wanted = node.asset?.split(',')[1];
  const clip = clips.find(c => c.name === wanted) ?? clips[0];
  return { type: 'Skeleton', ...(clip.loop && { loop: true }) };
}
