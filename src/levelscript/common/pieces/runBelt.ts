import { events, type Node, type Point } from '../../../engine/index.ts';
import { HostEvent } from '../../../levelEvents.ts';
import { LevelUtil } from '../LevelUtil.ts';
import type { PuzzleLevel } from './PuzzleLevel.ts';

export interface Belt {
  /** They follow each other at equal distances, one after the other out of the last corner. */
  plates: readonly Node[];
  /** Of a closed path, in the space of the plates. */
  corners: readonly Point[];
  /** Seconds of the way to each corner. */
  legs: readonly number[];
  /** From the second lap on it runs so much slower: 0.1 is a tenth of its speed. */
  slow: number;
}

/** Puts one item on each plate, in any order, and lets the plates go round. They stand still while the game does. */
export function runBelt(level: PuzzleLevel, { plates, corners, legs, slow }: Belt, items: readonly Node[]): void {
  const shuffled = LevelUtil.fisherYatesShuffle([...items]),
    lap = legs.reduce((sum, leg) => sum + leg, 0);
  for (const [i, plate] of plates.entries()) {
    plate.addChild(shuffled[i]);
    shuffled[i].position = { x: 0, y: 0 };
  }

  const placeAfter = (seconds: number): Point => {
    let left = seconds % lap,
      from = corners.at(-1)!;
    for (const [i, to] of corners.entries()) {
      if (left < legs[i]) {
        const part = Math.max(0, left / legs[i]);
        return { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part };
      }
      left -= legs[i];
      from = to;
    }
    return from;
  };

  let time = 0,
    isHeld = false;
  events.on(HostEvent.QERM_PAUSE_GAME, () => (isHeld = true), level);
  events.on(HostEvent.QERM_RESUME_GAME, () => (isHeld = false), level);
  level.eachFrame(dt => {
    if (isHeld) return;
    time += time < lap ? dt : dt * slow;
    for (const [i, plate] of plates.entries()) plate.position = placeAfter(time - (lap * i) / plates.length);
  });
}
