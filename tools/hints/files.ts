/** The pictures of the hint popup by their addresses. */
import { playOf } from '../play/playFiles.ts';
import { hintPages } from './pages.ts';

const PICTURES = 'bundle/hints/texture/tips/';

export const hintPaths = (level: number): string[] => hintPages(playOf(level)).map(({ key }) => `${PICTURES}${level}_${key}.png`);

/** Answers nothing for any other address. */
export async function hintFile(path: string): Promise<Buffer | undefined> {
  const [, level, key] = /^(\d+)_(\w+)\.png$/.exec(path.startsWith(PICTURES) ? path.slice(PICTURES.length) : '') ?? [];
  if (!level) return undefined;
  // brings a browser along, which hardly anybody needs
  const { hintPicture } = await import('./pictures.ts');
  return hintPicture(Number(level), key);
}
