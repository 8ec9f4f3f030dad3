import { events } from '../../engine/index.ts';
import { HostEvent } from '../../levelEvents.ts';

let isOn = false;
events.on(HostEvent.QERM_PAUSE_GAME, () => {
  isOn = true;
});
events.on(HostEvent.QERM_RESUME_GAME, () => {
  isOn = false;
});

/** Whether the host halts the play, as while a popup lies over it: what moves by itself stands still. */
export const isHalted = (): boolean => isOn;
