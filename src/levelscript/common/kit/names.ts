import type { At, Clip, Name, Names } from './Plan.ts';

const RANGE = /^(.*?)(\d+)\.\.(\d+)(.*)$/;

/** The single names that are meant: 'dishBox1..3' gives dishBox1, dishBox2 and dishBox3. */
export function eachName(names: Names | undefined): string[] {
  if (!names) return [];
  if (Array.isArray(names)) return names.flatMap(eachName);
  const range = RANGE.exec(names);
  if (!range) return [names];
  const [, before, first, last, after] = range;
  return Array.from({ length: +last - +first + 1 }, (_, i) => before + (+first + i) + after);
}

/** The holder in 'holder/*', which means its free slots. Any other name as it is. */
export const holderOf = (name: string): string => name.replace(/\/\*$/, '');

const numberAtEnd = (name: string): string => /(\d+)$/.exec(name)?.[1] ?? '';

/** Puts the touched box's number and count in place of '#' and '@', and the number of its target in place of '$'. */
export const fillIn = (name: string, at?: At): string =>
  at
    ? name
        .replaceAll('#', numberAtEnd(at.box))
        .replaceAll('@', String(at.nth))
        .replaceAll('$', numberAtEnd(at.on ?? ''))
    : name;

/** As `fillIn`, but the first of several clips has no number. */
export const fillInClip = (clip: string, at?: At): string =>
  at ? clip.replaceAll('#', numberAtEnd(at.box)).replaceAll('@', at.nth > 1 ? String(at.nth) : '') : clip;

/** The skeleton that plays a clip. */
export const skeletonOf = (clip: Clip): Name => clip.split(',')[0];

/** The step that a label names: 12 for 'moveBox_12'. */
export const stepOf = (label: string): number => Number(/^[^_]*_(\d+)/.exec(label)?.[1] ?? Number.NaN);
