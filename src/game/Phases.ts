type Phase = 'loading' | 'playing' | 'timeUp' | 'closing' | 'failing' | 'won' | 'lost';
export type Turn = 'begin' | 'zero' | 'bought' | 'lastStep' | 'win' | 'mistake' | 'loss';

/** Where a play can stand, and what leads on from there. What isn't named changes nothing, so the first ending counts. */
const turns: Record<Phase, Partial<Record<Turn, Phase>>> = {
  loading: { begin: 'playing' },
  playing: { zero: 'timeUp', lastStep: 'closing', mistake: 'failing' },
  // a minute more can be bought
  timeUp: { bought: 'playing', lastStep: 'closing', mistake: 'failing' },
  // the dish is served, or the cross grows: the clock stands, and nothing is sold
  closing: { win: 'won' },
  failing: { loss: 'lost' },
  won: {},
  lost: {},
};

/** How far a play is, from its loading to its result. */
export class Phases {
  now: Phase = 'loading';

  /** Answers whether that leads on from where the play stands. */
  take(turn: Turn): boolean {
    const next = turns[this.now][turn];
    this.now = next ?? this.now;
    return next !== undefined;
  }

  get isOver(): boolean {
    return this.now === 'won' || this.now === 'lost';
  }
  /** The last step is accepted, or the losing mistake made: help comes too late. */
  get isDecided(): boolean {
    return this.isOver || this.now === 'closing' || this.now === 'failing';
  }
}
