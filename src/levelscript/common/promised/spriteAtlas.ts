import type { SpriteFrame, Texture } from '../../../engine/index.ts';

/** What a property list can hold. */
type Value = string | boolean | Value[] | { [key: string]: Value };
type Dict = { [key: string]: Value };

/** Names of a frame's rectangle, offset, size before trimming, and turn. They changed with the format's version. */
const versions = [
  ['frame', 'offset', 'sourceSize', 'rotated'],
  ['textureRect', 'spriteOffset', 'spriteSourceSize', 'textureRotated'],
] as const;

/** The pictures of a sprite sheet by name, from its property list. */
export function _parsePlist(text: string, texture: Texture): Map<string, SpriteFrame> {
  const { metadata, frames } = readPlist(text) as { metadata?: Dict; frames?: Dict };
  if (!frames) throw new Error('The property list has no frames');
  const format = Number(metadata?.format ?? 0);
  const [rect, offset, size, rotated] = versions[format === 3 ? 1 : 0];
  return new Map(
    Object.entries(frames as Record<string, Dict>).map(([file, frame]) => {
      const numbers = (...keys: string[]) => keys.flatMap(key => (String(frame[key] ?? '').match(/-?[\d.]+/g) ?? []).map(Number));
      const [x = 0, y = 0, width = 0, height = 0] = format ? numbers(rect) : numbers('x', 'y', 'width', 'height');
      const [dx = 0, dy = 0] = format ? numbers(offset) : numbers('offsetX', 'offsetY');
      const [fullWidth = width, fullHeight = height] = format ? numbers(size) : numbers('originalWidth', 'originalHeight');
      const untrimmed = { width: fullWidth, height: fullHeight };
      const turned = frame[rotated] === true ? 270 : 0;
      const picture: SpriteFrame = { texture, region: { x, y, width, height }, turned, untrimmed, offset: { x: dx, y: dy } };
      if (frame.triangles) picture.mesh = { triangles: numbers('triangles'), vertices: numbers('vertices'), places: numbers('verticesUV') };
      return [file.replace(/\.\w+$/, ''), picture];
    }),
  );
}

function readPlist(text: string): Value {
  const full = text.replace(/<(array|dict|string)\s*\/>/g, '<$1></$1>');
  const tags = [...full.matchAll(/<(\/?\w+)[^>]*>([^<]*)/g)].map(([, name, content]) => ({ name, content: content.trim() }));
  let at = tags.findIndex(tag => tag.name === 'dict');
  const read = (): Value => {
    const tag = tags[at++];
    if (!tag) throw new Error('The property list breaks off');
    if (tag.name === 'true' || tag.name === 'false') return tag.name === 'true';
    if (tag.name !== 'dict' && tag.name !== 'array') {
      at++;
      return tag.content;
    }
    const items: Value[] = [];
    while (tags[at]?.name !== `/${tag.name}`) items.push(read());
    at++;
    if (tag.name === 'array') return items;
    return Object.fromEntries(items.flatMap((key, i) => (i % 2 ? [] : [[String(key), items[i + 1]]])));
  };
  return read();
}
