import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const folder = join(import.meta.dirname, '../../src/level');

export const playFile = (level: number): string => join(folder, `${level}.play`);

/** The play-through of a level; empty when it has none. */
export const playOf = (level: number): string => (existsSync(playFile(level)) ? readFileSync(playFile(level), 'utf8') : '');

/** The levels that have a play-through. */
export const playable = (): number[] =>
  readdirSync(folder)
    .filter(file => file.endsWith('.play'))
    .map(file => parseInt(file, 10))
    .sort((a, b) => a - b);
