import { events } from '../../../engine/index.ts';
import { LevelEvent } from '../LevelConstant.ts';

export const levelReviveHelper = {
  /** Passes a level's failure on to the game, with two values of the caller's choice. */
  levelFailEvent(a: unknown, b: unknown): void {
    events.emit(LevelEvent.levelFailRelay, a, b);
  },
};
