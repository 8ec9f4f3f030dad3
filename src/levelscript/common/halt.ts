import { events } from '../../engine/index.ts';
import { GameEvent } from '../../levelEvents.ts';

let isOn = false;
events.on(GameEvent.QERM_PAUSE_GAME, () => {
  isOn = true;
});
events.on(GameEvent.QERM_RESUME_GAME, () => {
  isOn = false;
});

/** Whether the game halts the play, as while a popup lies over it: what moves by itself stands still. */
export const isHalted = (): boolean => isOn;
