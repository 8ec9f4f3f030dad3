import { fitAll, toPng } from './render.ts';

/** Side of the icon that quick games ask for, in pixels. */
const SIDE = 192;

/** The cook who stands for the game on a phone's start screen. */
export async function gameIcon(): Promise<Buffer> {
  const [ground, cook] = await Promise.all([fitAll(['celebration'], SIDE, SIDE), fitAll(['otter cook'], 168, 168)]);
  return toPng(`${ground.svgs[0]}<g transform="translate(12 18)">${cook.svgs[0]}</g>`, SIDE, SIDE, 1);
}
