/** What stands in brackets after a node: each flag sets fields of the node or adds a component. */

import { Mistake, meant } from '../../art/mistake.ts';
import { states } from '../../art/pictures/states.ts';
import { colours } from '../../art/pictures/words.ts';
import type { Point } from '../../src/engine/geometry.ts';
import type { ComponentData, NodeData } from '../../src/engine/NodeData.ts';

interface Flag {
  example: string;
  set(node: NodeData, words: string[]): void;
}

const number = (word: string | undefined): number => {
  if (word === undefined || !Number.isFinite(+word))
    throw new Mistake(word === undefined ? 'a number is missing' : `"${word}" is no number`);
  return +word;
};
const oneOf = <T extends string>(word: string | undefined, choices: readonly T[]): T => {
  if (!choices.includes(word as T)) throw new Mistake(`"${word ?? ''}" is none of ${choices.join(', ')}`);
  return word as T;
};
/** Colours of texts and tints: "#8a4b2a", or a word that pictures know. */
export function colourOf(word: string): number {
  const hex = { white: '#ffffff', black: '#000000' }[word] ?? colours[word] ?? word;
  if (!/^#[\da-f]{6}$/i.test(hex)) throw new Mistake(`"${word}" is no colour; write one like brown or #8a4b2a`);
  return parseInt(hex.slice(1), 16);
}
/** Numbers, true and false by themselves; anything else, and what stands in quotes, is text. */
function readValue(word: string): unknown {
  if (word.startsWith('"')) return word.slice(1, -1);
  if (word === 'true' || word === 'false') return word === 'true';
  return Number.isFinite(+word) ? +word : word;
}
function pointsOf(words: string[]): Point[] {
  if (words.length < 6 || words.length % 2) throw new Mistake('it needs three points or more, each as x and y');
  return words.flatMap((x, i) => (i % 2 ? [] : [{ x: number(x), y: number(words[i + 1]) }]));
}
export const textOf = (word = '') => word.replace(/^"|"$/g, '').replaceAll('\\n', '\n');

const add = (node: NodeData, part: ComponentData) => {
  node.components ??= [];
  node.components.push(part);
};
/** The component that the node's look made. */
const own = (node: NodeData, type: string, look: string): ComponentData => {
  const part = node.components?.find(c => c.type === type);
  if (!part) throw new Mistake(`this goes with ${look} only`);
  return part;
};
const label = (node: NodeData) => own(node, 'Label', 'a text in quotes');
const layout = (node: NodeData) => own(node, 'Layout', 'a row, column or grid, which must stand before it');

export const flags: Record<string, Flag> = {
  hidden: {
    example: 'hidden',
    set: node => {
      node.active = false;
    },
  },
  slot: {
    example: 'slot',
    set: () => {
      throw new Mistake('only what lies directly in a skeleton can be a slot of it');
    },
  },
  pours: {
    example: 'pours oilSk 20 430',
    set: () => {
      throw new Mistake('it goes with a picture, and needs a name for what pours, and its place');
    },
  },
  angle: {
    example: 'angle 20',
    set: (node, [degrees]) => {
      node.angle = number(degrees);
    },
  },
  scale: {
    example: 'scale 1.2" or "scale 1 0.5',
    set: (node, [x, y = x]) => {
      node.scaleX = (node.scaleX ?? 1) * number(x);
      node.scaleY = number(y);
    },
  },
  flip: {
    example: 'flip',
    set: node => {
      node.scaleX = -(node.scaleX ?? 1);
    },
  },
  opacity: {
    example: 'opacity 128',
    set: (node, [value]) => {
      node.opacity = number(value);
    },
  },
  anchor: {
    example: 'anchor 0 0.5',
    set: (node, [x, y]) => {
      node.anchorX = number(x);
      node.anchorY = number(y);
    },
  },
  z: {
    example: 'z 5',
    set: (node, [value]) => {
      node.zIndex = number(value);
    },
  },
  tint: {
    example: 'tint #ffcc00',
    set: (node, [colour = '']) => {
      node.color = colourOf(colour);
    },
  },

  // --- pictures and skeletons
  sliced: {
    example: 'sliced 20 20 10 10',
    set: (node, insets) => {
      Object.assign(own(node, 'Sprite', 'a picture'), { mode: 'sliced', insets: [0, 1, 2, 3].map(i => number(insets[i])) });
    },
  },
  filled: {
    example: 'filled horizontal 0 1',
    set: (node, [type, start = '0', range = '1']) => {
      const fillType = oneOf(type, ['horizontal', 'vertical', 'radial']);
      Object.assign(own(node, 'Sprite', 'a picture'), { mode: 'filled', fillType, fillStart: number(start), fillRange: number(range) });
    },
  },
  natural: {
    example: 'natural',
    set: node => {
      own(node, 'Sprite', 'a picture').natural = true;
    },
  },
  speed: {
    example: 'speed 1.5',
    set: (node, [factor]) => {
      own(node, 'Skeleton', 'a skeleton').timeScale = number(factor);
    },
  },
  mask: {
    example: 'mask box", "mask ellipse", "mask image" or "mask drawn 0 0 100 0 50 80',
    set: (node, [shape, ...points]) => {
      const mask = node.components?.find(c => c.type === 'Mask');
      if (oneOf(shape, ['box', 'ellipse', 'image', 'drawn']) === 'image') {
        if (!mask) throw new Mistake('it needs a look for its image');
      } else
        add(node, {
          type: 'Mask',
          shape,
          ...(points.length && { shapes: [{ kind: 'polygon', fill: 0xffffff, points: pointsOf(points) }] }),
        });
    },
  },
  inverted: {
    example: 'mask box, inverted',
    set: node => {
      own(node, 'Mask', 'a mask, which must stand before it').inverted = true;
    },
  },
  streak: {
    example: 'streak 0.4 20',
    set: (node, [seconds, width]) => add(node, { type: 'Streak', seconds: number(seconds), width: number(width) }),
  },
  drawn: { example: 'drawn', set: node => add(node, { type: 'Graphics' }) },

  // --- texts
  align: {
    example: 'align left top',
    set: (node, words) => {
      for (const word of words) {
        const way = oneOf(word, ['left', 'center', 'right', 'top', 'bottom']);
        label(node)[way === 'top' || way === 'bottom' ? 'valign' : 'align'] = way;
      }
    },
  },
  wrap: {
    example: 'wrap',
    set: node => {
      label(node).wrap = true;
    },
  },
  thin: {
    example: 'thin',
    set: node => {
      label(node).bold = false;
    },
  },
  lines: {
    example: 'lines 40',
    set: (node, [height]) => {
      label(node).lineHeight = number(height);
    },
  },
  outline: {
    example: 'outline brown 4',
    set: (node, [colour = '', width]) => {
      label(node).outline = { color: colourOf(colour), width: number(width) };
    },
  },

  // --- touches
  button: { example: 'button", or "button 1.2', set: (node, [zoom = '1.1']) => add(node, { type: 'Button', zoom: number(zoom) }) },
  block: { example: 'block', set: node => add(node, { type: 'BlockInput' }) },
  area: {
    example: 'area 0 0 100 0 50 80',
    set: (node, points) => {
      add(node, { type: 'Polygon', points: pointsOf(points) });
    },
  },
  input: {
    example: 'input "your name" 20", or "input "your name" 200 multiline',
    set: (node, [placeholder, maxLength, multiline]) =>
      add(node, {
        type: 'EditBox',
        placeholder: textOf(placeholder),
        maxLength: number(maxLength),
        multiline: multiline !== undefined && oneOf(multiline, ['multiline']) === 'multiline',
      }),
  },

  // --- places of children and edges of the screen
  row: {
    example: 'row 10',
    set: (node, [gap = '0']) => add(node, { type: 'Layout', direction: 'row', gap: number(gap) }),
  },
  column: {
    example: 'column 10',
    set: (node, [gap = '0']) => add(node, { type: 'Layout', direction: 'column', gap: number(gap) }),
  },
  grid: {
    example: 'grid 3 10 20',
    set: (node, [columns, gap = '0', gapY = gap]) =>
      add(node, {
        type: 'Layout',
        direction: 'grid',
        columns: number(columns),
        gap: number(gap),
        gapY: number(gapY),
      }),
  },
  padding: {
    example: 'row 10, padding 20',
    set: (node, [padding]) => {
      layout(node).padding = number(padding);
    },
  },
  fit: {
    example: 'row 10, fit',
    set: node => {
      layout(node).resize = true;
    },
  },
  edge: {
    example: 'edge top 20 left 10',
    set: (node, words) => {
      const align: ComponentData = { type: 'Align' };
      for (let i = 0; i < words.length || !i; i += 2) align[oneOf(words[i], ['left', 'right', 'top', 'bottom'])] = number(words[i + 1]);
      add(node, align);
    },
  },
  scroll: {
    example: 'scroll vertical", or "scroll horizontal view/content',
    set: (node, [direction, path]) =>
      add(node, { type: 'ScrollView', direction: oneOf(direction, ['vertical', 'horizontal']), ...(path && { path }) }),
  },
  pages: { example: 'pages", or "pages view/content', set: (node, [path]) => add(node, { type: 'PageView', ...(path && { path }) }) },
};

/** A word with a capital letter is a component's class, with its properties behind it. */
function addComponent(node: NodeData, [type, ...words]: string[]): void {
  if (words.length % 2) throw new Mistake(`"${type}" needs a value for each property: "${type} speed 2"`);
  const part: ComponentData = { type };
  for (let i = 0; i < words.length; i += 2) {
    const [name, value] = [words[i], readValue(words[i + 1])];
    part[name] = /JSON$/.test(name) ? { json: value } : value;
  }
  add(node, part);
}

export function applyFlag(node: NodeData, words: string[]): void {
  const [name, ...rest] = words;
  if (/[A-Z]/.test(name)) {
    addComponent(node, words);
    return;
  }
  const flag = flags[name];
  if (!flag && states[name]) throw new Mistake(`"${name}" belongs into the look, before the brackets: "egg, ${name}"`);
  if (!flag) throw new Mistake(`unknown flag "${name}"${meant(name, Object.keys(flags))}`);
  try {
    flag.set(node, rest);
  } catch (error) {
    if (error instanceof Mistake) error.message = `flag "${words.join(' ')}": ${error.message}. Write "${flag.example}"`;
    throw error;
  }
}
