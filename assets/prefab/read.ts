/**
 * Reads prefabs: one line a node, children indented by two blanks. Units as in the game: y upwards, places count from
 * the parent's middle.
 *
 *   plantSk      -20,60   620x640  ripe corn plant > corn plant ~ sway 2s loop, bo = pluck 0.5s
 *   guideHand    130,40   110x120  hand pointer          [hidden, angle 20]
 *   dishBox1..4  -270,-300+180,0  170x130  bowl: {oil|corn kernels|butter|sugar}
 *   pot_oil      in pot   little oil                     [hidden]
 *   lblTime      0,560    300x50   "120" 32 white        [outline brown 4]
 *
 * `1..4` makes four nodes, each `+dx,dy` further on; `+dx,dy/3` lays them in rows of three, dx and dy apart. `{a|b}` gives
 * each its own words and `#` its number. Lines below them go into each of them, and have their number, unless they are a row themselves. `in pot` lays contents into the vessel that
 * its elder sibling `pot` shows; `over pot` draws the same thing in another state where `pot` is. A name may begin with the
 * asset's address, `c.sz=guideHand`; look and size of such a node may be left out when another node or shared.prefab tells
 * them. "!" before a name stands for what must load first, with all that lies in it.
 *
 * Lines of the head: `level CLASS PROPERTY VALUE ...` puts the level's component on the root, `root 600x400 [flags]`
 * gives the root a size and flags, `sounds pop 3=cow f31969/pour` names sounds, with their words where the name says
 * nothing, and with their folder where it is another level's.
 * `use frame title "Soup"` takes in the lines of frame.prefab, with "Soup" for `<title>` and the lines below it for `...`;
 * `<height/2>` is half of the number given as "height", and a line with `<off?>` is left out where no "off" is given.
 * `usual size 1` in a part tells the values of those that say nothing else.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { meant } from '../../art/mistake.ts';
import { looksOf } from '../../art/pictures/grammar.ts';

export interface PrefabNode {
  /** File and line, for messages. */
  where: string;
  /** The asset's address in front of "=", where it is fixed. */
  asset?: string;
  important: boolean;
  label: string;
  x: number;
  y: number;
  w: number;
  h: number;
  /** A picture, a skeleton (with "~") or a text (in quotes). */
  look: string;
  /** Has the place and size that its picture has in, or over, that of this sibling. */
  fitted?: { way: 'in' | 'over'; sibling: PrefabNode };
  /** Words of each flag. Texts keep their quotes. */
  flags: string[][];
  children: PrefabNode[];
}
export interface Sound {
  where: string;
  name: string;
  /** What is heard, where the name doesn't tell. */
  words?: string;
}
export interface Prefab {
  /** File name without ending. */
  name: string;
  root: PrefabNode;
  sounds: Sound[];
  /** What its maker has to mend, with file and line. */
  mistakes: string[];
}

interface Line {
  where: string;
  text: string;
}

const N = String.raw`-?\d+(?:\.\d+)?`;
const LINE = new RegExp(
  String.raw`^(?<name>\S+)` +
    String.raw`(?:\s+(?<way>in|over)\s+(?<sibling>\S+)|\s+(?<x>${N}),(?<y>${N})(?:\+(?<dx>${N}),(?<dy>${N})(?:/(?<across>\d+))?)?)?` +
    String.raw`(?:\s+(?<w>${N})x(?<h>${N}))?(?:\s+(?!\[)(?<look>.*?))?(?:\s*\[(?<flags>[^\]]*)\])?$`,
);

/** Words and quoted texts. */
export const wordsOf = (text: string): string[] => text.match(/"[^"]*"|[^\s"]+/g) ?? [];
const flagsOf = (text = ''): string[][] => (text.match(/(?:"[^"]*"|[^,"])+/g) ?? []).map(wordsOf).filter(words => words.length);

/** `shared` has the assets that nodes may name without a look. */
export function readPrefab(file: string, root: string, shared: ReadonlyMap<string, PrefabNode> = new Map()): Prefab {
  const name = file.replace(/^.*\/|\.prefab$/g, '');
  const mistakes: string[] = [];
  const sounds: Sound[] = [];
  const whole: PrefabNode = {
    where: `${relative(root, file)}:1`,
    label: name,
    important: false,
    x: 0,
    y: 0,
    w: 750,
    h: 1334,
    look: '',
    flags: [],
    children: [],
  };
  const open: { depth: number; row: Numbered[] }[] = [{ depth: -1, row: [{ node: whole, number: '', nth: -1 }] }];
  const load = (other: string) => {
    const part = join(dirname(file), `${other}.prefab`);
    if (existsSync(part)) return linesOf(part, root, mistakes);
    throw new Error(`there is none${meant(other, partsIn(dirname(file)))}`);
  };
  for (const { where, text } of expand(linesOf(file, root, mistakes), load, mistakes)) {
    const depth = text.search(/\S/);
    const line = text.trim();
    const [first, ...words] = wordsOf(line);
    if (first === 'sounds') {
      for (const word of words) {
        const [name, meaning] = word.split('=');
        sounds.push({ where, name, words: meaning?.replaceAll('-', ' ') });
      }
      continue;
    }
    if (first === 'level') {
      whole.where = where;
      whole.flags.unshift(words);
      continue;
    }
    if (first === 'root') {
      const { w, h, flags } = LINE.exec(line)?.groups ?? {};
      if (w) Object.assign(whole, { w: +w, h: +h });
      whole.flags.push(...flagsOf(flags));
      continue;
    }
    while (open.at(-1)!.depth >= depth) open.pop();
    const row = open.at(-1)!.row.flatMap(parent => {
      const found = nodesOf(line, where, parent, mistakes);
      parent.node.children.push(...found.map(({ node }) => node));
      return found;
    });
    open.push({ depth, row });
  }
  complete(whole, shared, mistakes);
  return { name, root: whole, sounds, mistakes };
}

/** Those with a digit are levels. */
const partsIn = (folder: string): string[] => readdirSync(folder).flatMap(file => /^(\D+)\.prefab$/.exec(file)?.[1] ?? []);

/** Fills in what a node leaves to others: the look of its asset, the vessel in which it lies, and whether it must load first. */
function complete(root: PrefabNode, shared: ReadonlyMap<string, PrefabNode>, mistakes: string[]): void {
  for (const node of allNodes(root)) node.children.push(...node.children.flatMap(pouring));
  const all = allNodes(root);
  const drawn = new Map([...shared, ...all.filter(n => n.look).map(n => [n.asset ?? n.label, n] as const)]);
  for (const node of all) {
    const { asset, fitted, where } = node;
    if (asset && !node.look) {
      const known = drawn.get(asset) ?? drawn.get(asset.split(',')[0]);
      if (known) Object.assign(node, { look: known.look, w: node.w || known.w, h: node.h || known.h });
      else mistakes.push(`${where}: "${asset}" has no look; write it here, or for all levels into shared.prefab`);
      node.important ||= shared.get(asset)?.important ?? false;
    }
    if (node.look.includes('~')) takeSlots(node);
    for (const child of node.children) child.important ||= node.important;
    if (fitted?.way === 'in') node.look = `inside ${looksOf(fitted.sibling.look)[0].split(':')[0]}: ${node.look}`;
  }
}

/** "[pours oilSk 20 430 0.9, speed 2]": the same thing, hidden until it pours there, over all its siblings, and smaller if it says so. */
function pouring(node: PrefabNode): PrefabNode[] {
  const [, label, x, y, size = 1] = node.flags.find(([flag]) => flag === 'pours') ?? [];
  if (!y || !node.look) return [];
  const speed = node.flags.filter(([flag]) => flag === 'speed');
  node.flags = node.flags.filter(([flag]) => !['pours', 'speed'].includes(flag));
  const [w, h] = [node.w, node.h].map(side => Math.round(side * +size));
  return [{ ...node, label, x: +x, y: +y, w, h, look: `${node.look} ~ pour 0.9s`, flags: [['hidden'], ...speed], children: [] }];
}

/** What a skeleton wears or carries moves with it: its children with the flag "slot" become slots of that name. */
function takeSlots(node: PrefabNode): void {
  const isSlot = ({ flags }: PrefabNode) => flags.some(([flag]) => flag === 'slot');
  for (const { label, x, y, w, h, look, flags } of node.children.filter(isSlot)) {
    const shown = flags.some(([flag]) => flag === 'hidden') ? 'hidden' : 'shown';
    node.look += ` | ${label} ${x},${y} ${w}x${h} ${shown} ${look}`;
  }
  node.children = node.children.filter(child => !isSlot(child));
}

/** The lines without comments. */
function linesOf(file: string, root: string, mistakes: string[]): Line[] {
  const lines = readFileSync(file, 'utf8')
    .split(/\r?\n/)
    .map((text, i) => ({ where: `${relative(root, file)}:${i + 1}`, text: text.replace(/\s+#\s.*$|^\s*#\s.*$/, '').trimEnd() }))
    .filter(({ text }) => text);
  for (const { where, text } of lines) {
    if (text.includes('\t')) mistakes.push(`${where}: a tab; indent with two blanks`);
    else if (text.search(/\S/) % 2) mistakes.push(`${where}: indented by ${text.search(/\S/)} blanks; write two for each parent`);
  }
  return lines;
}

/** Puts the lines of other files in place of "use". */
function expand(lines: Line[], load: (name: string) => Line[], mistakes: string[], depth = 0): Line[] {
  const out: Line[] = [];
  for (let i = 0; i < lines.length; i++) {
    const { text, where } = lines[i];
    const [, indent, name, values] = /^( *)use (\S+)(.*)$/.exec(text) ?? [];
    if (name === undefined) {
      out.push(lines[i]);
      continue;
    }
    const below: Line[] = [];
    while (i + 1 < lines.length && lines[i + 1].text.search(/\S/) > indent.length)
      below.push({ ...lines[++i], text: lines[i].text.slice(indent.length + 2) });
    try {
      if (depth > 8) throw new Error('it uses itself');
      const used = fillIn(load(name), values, below, where).map(line => ({ ...line, text: indent + line.text }));
      out.push(...expand(used, load, mistakes, depth + 1));
    } catch (error) {
      mistakes.push(`${where}: ${name}.prefab can't be used: ${(error as Error).message}`);
    }
  }
  return out;
}

/** Puts values in place of their names, and the lines below "use" in place of "...". Messages about values name both places. */
function fillIn(lines: Line[], values: string, below: Line[], user: string): Line[] {
  const usual = lines.find(({ text }) => text.startsWith('usual '))?.text.slice(6) ?? '';
  const given = wordsOf(`${values} ${usual}`);
  const known = new Set(lines.flatMap(({ text }) => [...text.matchAll(/<(\w+)/g)].map(([, name]) => name)));
  const strange = given.find((word, i) => i % 2 === 0 && !known.has(word));
  if (strange) throw new Error(`it has no "${strange}"${meant(strange, known)}`);
  const fill = (text: string): string =>
    text.replace(/<(\w+)\??((?:[-+*/]\d+)*)>/g, (_, name: string, sums: string) => {
      const at = given.indexOf(name);
      if (at < 0 || at % 2) throw new Error(`it needs "${name}", so write "${name}" and its value behind the file's name`);
      const value = fill((given[at + 1] ?? '').replaceAll('"', ''));
      return sums ? String(calculate(+value, sums)) : value;
    });
  return lines.flatMap(({ where, text }) => {
    const [, indent] = /^( *)\.\.\.$/.exec(text) ?? [];
    if (indent !== undefined) return below.map(line => ({ ...line, text: indent + line.text }));
    const lacks = [...text.matchAll(/<(\w+)\?>/g)].some(([, name]) => !given.includes(name));
    if (lacks || text.startsWith('usual ')) return [];
    const filled = fill(text);
    return [{ where: filled === text ? where : `${user}, by ${where}`, text: filled }];
  });
}

/** From left to right: "/2-14". */
const calculate = (value: number, sums: string): number =>
  (sums.match(/[-+*/]\d+/g) ?? []).reduce((result, [way, ...digits]) => {
    const by = +digits.join('');
    return way === '+' ? result + by : way === '-' ? result - by : way === '*' ? result * by : result / by;
  }, value);

/** A node with its number and its place, from 0, in the row that it or its parent belongs to; the place is -1 outside of rows. */
interface Numbered {
  node: PrefabNode;
  number: string;
  nth: number;
}

/** One node, or a row of them. */
function nodesOf(line: string, where: string, parent: Numbered, mistakes: string[]): Numbered[] {
  const range = /^\S*?(\d+)\.\.(\d+)/.exec(line);
  const first = +(range?.[1] ?? 0);
  const count = range ? +range[2] - first + 1 : 1;
  return Array.from({ length: count }, (_, i) => {
    const { number, nth } = range ? { number: String(first + i), nth: i } : parent;
    const own =
      nth < 0
        ? line
        : line
            .replace(/\d+\.\.\d+/, number)
            .replace(/\{([^}]*)\}/g, (_, list: string) => list.split('|')[nth] ?? '')
            .replace(/#(?![\da-f]{6})/g, number);
    const found = LINE.exec(own)?.groups ?? {};
    const { name = own, way, sibling, look = '' } = found;
    const value = (key: string) => +(found[key] ?? 0);
    const across = value('across');
    const plain = name.replace(/^!/, '');
    const parted = plain.indexOf('=');
    const label = plain.slice(parted + 1);
    const node: PrefabNode = {
      where,
      label,
      important: name !== plain,
      x: value('x') + (across ? i % across : i) * value('dx'),
      y: value('y') + (across ? Math.floor(i / across) : i) * value('dy'),
      w: value('w'),
      h: value('h'),
      look,
      flags: flagsOf(found.flags),
      children: [],
    };
    if (parted >= 0) node.asset = plain.slice(0, parted);
    const other = sibling && parent.node.children.findLast(c => c.label === sibling);
    if (other) node.fitted = { way: way as 'in' | 'over', sibling: other };
    const isPlace = /^[\d.,x+-]*[,x]/.test(look);
    if (isPlace) mistakes.push(`${where}: "${look}" is no look; write the place as "-20,60" and then the size as "620x640"`);
    if (sibling && !other) mistakes.push(`${where}: "${label}" goes ${way} "${sibling}", which must stand above it under the same parent`);
    if (isPlace || (sibling && !other)) node.look = '';
    return { node, number, nth };
  });
}

export const allNodes = (node: PrefabNode): PrefabNode[] => [node, ...node.children.flatMap(allNodes)];
