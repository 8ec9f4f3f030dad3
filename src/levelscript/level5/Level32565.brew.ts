import type { Beat, Name } from '../common/kit/Plan.ts';

/**
 * What comes of three seconds in a pot, with a clock beside it; a `note` that asked for patience goes then. Nobody waits for it, and
 * nothing comes of it if the pot was emptied: then `potNow` answers something else than before.
 */
export const brew = (clock: Name, note: Name, potNow: () => unknown, then: () => Beat[]): Beat => ({
  meanwhile: [
    {
      run: async level => {
        const pot = potNow();
        await level.play([{ meanwhile: [{ play: clock }], wait: 3 }]);
        if (potNow() === pot) await level.play([{ hide: note }, ...then()]);
      },
    },
  ],
});
