/** Fingers for a page of a release, where only the level on the screen can be found from outside. */
import { Player } from './Player.ts';

const frame = () => new Promise<void>(resolve => requestAnimationFrame(() => resolve()));

Object.assign(globalThis, { play: (text: string) => new Player(globalThis.levelNode!.scene!, frame).play(text) });
