import type { SpriteFrame, Texture } from '../assets/Texture.ts';
import type { Rect, Size } from '../geometry.ts';

export interface AtlasRegion extends Rect {
  name: string;
  /** Place in a row of pictures with the same name; -1 without one. */
  index: number;
  /** How the picture lies turned in its page, in degrees anticlockwise. Its size is that of the upright picture. */
  turned: SpriteFrame['turned'];
  /** Size before the empty border was cut away, and how much was cut off on the left and below. */
  untrimmed: Size;
  cut: { left: number; below: number };
}

export interface AtlasPage extends Size {
  /** File name of the picture. */
  name: string;
  regions: AtlasRegion[];
}

/** A name and the "key: value" lines below it. */
class Block {
  private readonly settings = new Map<string, string>();
  constructor(readonly name: string) {}

  set(key: string, value: string): void {
    this.settings.set(key, value);
  }

  numbers(key: string, count: number): number[] | undefined {
    const text = this.settings.get(key);
    if (text === undefined) return undefined;
    const numbers = text.split(',').map(Number);
    if (numbers.length === count && numbers.every(Number.isFinite)) return numbers;
    throw new Error(`Atlas text: "${this.name}" has "${key}: ${text}", not ${count} numbers`);
  }

  get turned(): SpriteFrame['turned'] {
    const text = this.settings.get('rotate') ?? 'false';
    const turn = text === 'true' ? 90 : text === 'false' ? 0 : Number(text);
    if (turn === 0 || turn === 90 || turn === 180 || turn === 270) return turn;
    throw new Error(`Atlas text: "${this.name}" has "rotate: ${text}", not a number of quarter turns in degrees`);
  }
}

/**
 * Reads atlas text: pages parted by empty lines, each a file name with its settings, then its regions with theirs.
 * Regions come as "bounds" and "offsets", or in the older form as "xy", "size", "orig" and "offset".
 */
export function readAtlas(text: string): AtlasPage[] {
  const pages = text
    .trim()
    .split(/\r?\n\s*\r?\n/)
    .map(readBlocks);
  return pages.map(([page, ...regions]) => {
    const [width, height] = page.numbers('size', 2) ?? [0, 0];
    return { name: page.name, width, height, regions: regions.map(readRegion) };
  });
}

function readBlocks(page: string): Block[] {
  const blocks: Block[] = [];
  for (const line of page.split('\n').map(each => each.trim())) {
    const [, key, value] = /^(\w+)\s*:\s*(.*)$/.exec(line) ?? [];
    if (!key) blocks.push(new Block(line));
    else if (blocks.length) blocks.at(-1)!.set(key, value);
    else throw new Error(`Atlas text: a page begins with "${line}", not with the name of its picture`);
  }
  return blocks;
}

function readRegion(block: Block): AtlasRegion {
  const place = block.numbers('bounds', 4) ?? [...(block.numbers('xy', 2) ?? []), ...(block.numbers('size', 2) ?? [])];
  if (place.length !== 4) throw new Error(`Atlas text: "${block.name}" doesn't say where it lies`);
  const [x, y, width, height] = place;
  const [left, below, fullWidth, fullHeight] = block.numbers('offsets', 4) ?? [
    ...(block.numbers('offset', 2) ?? [0, 0]),
    ...(block.numbers('orig', 2) ?? [width, height]),
  ];
  return {
    name: block.name,
    index: block.numbers('index', 1)?.[0] ?? -1,
    x,
    y,
    width,
    height,
    turned: block.turned,
    untrimmed: { width: fullWidth, height: fullHeight },
    cut: { left, below },
  };
}

/** The pictures by name. `textures` come in the order of the pages. */
export function atlasFrames(pages: AtlasPage[], textures: Texture[]): Map<string, SpriteFrame> {
  const frames = new Map<string, SpriteFrame>();
  pages.forEach((page, i) => {
    const texture = textures[i];
    if (!texture) throw new Error(`The picture of the atlas page "${page.name}" is missing`);
    for (const { name, x, y, width, height, turned, untrimmed, cut } of page.regions) {
      const offset = { x: cut.left + (width - untrimmed.width) / 2, y: cut.below + (height - untrimmed.height) / 2 };
      frames.set(name, { texture, region: { x, y, width, height }, turned, untrimmed, offset });
    }
  });
  return frames;
}
