import { readFileSync } from 'node:fs';
import { describe, expect, test, vi } from 'vitest';
import { megabytesOf } from '../../assets/source.ts';
import { hintPages } from '../../tools/hints/pages.ts';
import { part, watchScenes } from '../../tools/hints/scenes.ts';
import { playInAnyOrder, playOn } from '../../tools/play/anyOrder.ts';
import { openLevel } from '../../tools/play/levels.ts';
import { monkey } from '../../tools/play/monkey.ts';
import type { Move } from '../../tools/play/moves.ts';
import { planFaults } from '../../tools/play/planCheck.ts';
import { playOf } from '../../tools/play/playFiles.ts';

// long levels take seconds, more on a busy machine
vi.setConfig({ testTimeout: 180_000 });

/** The levels that the game offers, by their lists. */
const listed: { id?: number; devid?: number; time: number }[] = ['menu', 'place', 'words', 'stove'].flatMap(name =>
  JSON.parse(readFileSync(`src/game/config/${name}.json`, 'utf8')),
);

/** What every level must stand; the tests of a play-through, which `vite.config.ts` makes of it. */
export const testLevel = (id: number) =>
  describe(`level ${id}`, () => {
    test.each([
      ['is won by its play-through', {}],
      ['is won clumsily', { clumsy: true }],
    ])('%s', async (_, manner) => {
      const level = await openLevel(id);
      const scenes = new Map<number, number>();
      const { before: noteScene } = watchScenes(level, scenes);
      const afterTheEnd: number[] = [];
      const before = async (move: Move) => {
        if (level.play.level.isRight) afterTheEnd.push(move.line);
        await noteScene?.(move);
      };
      expect(await level.playThrough({ ...manner, before })).toBe('won');
      // the game's clock stands from the last step on, and not while something is left to do
      expect(level.play.level.isRight).toBe(true);
      expect(afterTheEnd).toEqual([]);
      expect(level.errors).toEqual([]);
      // players find it in one list, and have twice the time of a hand that knows the way
      const times = listed.filter(entry => (entry.devid ?? entry.id) === id).map(({ time }) => time);
      const enough = Math.ceil(2 * level.seconds());
      if (!('clumsy' in manner))
        expect(
          times.map(time => time >= enough),
          `one line in menu.json, "time" from ${enough} on`,
        ).toEqual([true]);
      // the pictures of hint pages are taken before their moves; what is made until something holds may not be needed
      const shown = hintPages(playOf(id)).flatMap(({ moves }) => moves);
      if (!('clumsy' in manner)) expect(shown.filter(({ line, until }) => !until && !scenes.has(line))).toEqual([]);
      // a hint is for the scene that the player sees: npm run hints puts the empty lines right
      if (listed.some(({ devid }) => devid === id)) expect(playOf(id)).toBe(part(playOf(id), scenes));
      level.close();
    });

    test('has pictures that a phone can hold, when all its scenes have been seen', async () => {
      expect(await megabytesOf(id)).toBeLessThan(80);
    });

    test('has a plan and a prefab that fit together', async () => {
      expect(await planFaults(id)).toEqual([]);
    });

    test('is won in any order that its plan allows', async ({ skip }) => {
      const faults = await playInAnyOrder(id, 2);
      skip(!faults, 'a puzzle has no plan');
      expect(faults).toEqual([]);
    });

    test.each([1, 2, 3])('is won or lost after wild touches %i, but never hangs', async seed => {
      const level = await openLevel(id, seed);
      // a level that hangs must not pass as lost by its own clock
      level.play.level.useCoundDown = level.play.level.useCountDown = false;
      await monkey(level.scene, level.frame, 40, seed);
      for (let round = 0; round < 5 && !level.play.outcome; round++) await level.playThrough({ skipAfter: 3 });
      // where things lie otherwise now, the play-through may not fit any more
      if (!level.play.outcome) await playOn(level, id);
      expect(level.play.outcome).toBeDefined();
      expect(level.errors).toEqual([]);
      level.close();
    });
  });
