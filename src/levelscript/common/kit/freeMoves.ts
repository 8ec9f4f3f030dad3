import { say } from '../say.ts';
import type { Beat, Name, PlanLevel, PlanMove, Sound } from './Plan.ts';

/** Why something can't be done now, for the player. */
export type Objection = string | undefined;

/** A move that is open at any time, if nothing speaks against it. */
interface Free extends PlanMove {
  unless(): Objection;
}

/**
 * For scenes in which the player does what he likes, such as a kitchen whose pots keep their own state. A move that is wanted is
 * shown by the panel, and by a hand after `patience` seconds, or as its `guide` says. What speaks against a move is written into the
 * label `text` of `note`.
 */
export const freeMoves =
  (note: Name, patience: number) =>
  ({ unless, wanted = () => false, guide = patience, each = [], ...move }: Free): PlanMove[] => {
    const [first, ...more] = each;
    // what was said of an earlier one is out of date. What the move changes comes in the same beat: another one that waited is judged at once
    const open: PlanMove = { ...move, step: 0, keep: true, each: [{ ...first, hide: [note, first?.hide ?? []].flat() }, ...more] };
    return [
      { ...open, guide, wanted, when: () => !unless() },
      {
        ...open,
        alongside: true,
        each: [
          {
            sound: 'tishi_effect',
            run: level => {
              // what waited may be possible by now
              const text = unless();
              if (text) writeNote(level, note, text);
            },
          },
        ],
      },
    ];
  };

/** Shows a text in a note for as long as it takes to read. A newer one takes its place, with all its own time. */
export function writeNote(level: PlanLevel, note: Name, text: string): void {
  void say(level.nodeOf(note), text, 1.2 + 0.15 * text.length);
}

/** For things that can be thrown away: while one is carried, a bin comes up to `y` from below the screen. `offer` is for the move into it. */
export function overBin(bin: Name, y: number, sound: Sound) {
  const offer: Beat = { to: { [bin]: { y } } };
  return { offer, pick: [{ sound, ...offer }], put: [{ to: { [bin]: { y: -960 } } }] } satisfies Partial<PlanMove>;
}
