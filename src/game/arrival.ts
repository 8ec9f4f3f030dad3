/** How a level comes to its screen, however slow the network is. */
import { type Component, clock, Label, machine, type Node, Scene } from '../engine/index.ts';
import type { PlayedLevel } from '../playedLevel.ts';
import { parking } from './parking.ts';

/** Seconds until the player hears that the level is slow to come, and seconds between two tries to load it. */
const PATIENCE = 8;
const PAUSE = 3;

/** The level, once it can be played, or its screen has gone. `isLate` is called when that takes long, or a try has failed. */
export async function arrival(screen: Component, id: number, isLate: () => void): Promise<PlayedLevel | null> {
  const late = screen.after(PATIENCE, isLate);
  let level = await parking.take(id);
  while (!level && screen.isValid) {
    isLate();
    await machine.wait(PAUSE);
    level = await parking.take(id);
  }
  while (level && screen.isValid && (!level.isReady || Scene.current.soon.length))
    await new Promise<void>(next => void clock.nextFrame(next));
  late.cancel();
  return level;
}

/** The game has one clock, which bought time reaches, and one title. Answers what the level says in its own. */
export function takeOver(level: PlayedLevel, isTheme: boolean): string | undefined {
  const title = level.node.child('title') ?? level.node.child('lblTitle');
  level.useCountDown = false;
  if (isTheme) {
    level.useCoundDown = false;
    if (level.resultTime) level.resultTime = Number.MAX_SAFE_INTEGER;
  }
  if (title) hide(title);
  return title?.get(Label)?.text;
}

/** To be called when the level has made its labels. */
export function hideClocks({ node, dict, lblTime }: PlayedLevel): void {
  for (const own of [node.child('lblTime'), dict.lblTime, lblTime?.node]) if (own) hide(own);
}

/** For good: a level may switch its own labels on again. */
function hide(node: Node): void {
  Object.assign(node, { active: false, opacity: 0, y: 10_000_000 });
}
