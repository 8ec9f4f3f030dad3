/** Drawings in another colour: a green pepper turns yellow, and its stalk keeps its own. */
import { darker, lighter } from '../draw.ts';
import { mainColour } from '../ink.ts';
import type { Food } from './foods.ts';

interface Hue {
  /** In degrees. */
  hue: number;
  saturation: number;
  light: number;
}
function hueOf(colour: string): Hue {
  const [r, g, b] = [1, 3, 5].map(i => parseInt(colour.slice(i, i + 2), 16) / 255);
  const most = Math.max(r, g, b);
  const range = most - Math.min(r, g, b);
  const turn = range === 0 ? 0 : most === r ? ((g - b) / range + 6) % 6 : most === g ? (b - r) / range + 2 : (r - g) / range + 4;
  return { hue: turn * 60, saturation: most && range / most, light: 0.3 * r + 0.59 * g + 0.11 * b };
}

/** Turns colours like `from`, and their lights and shades, into `to`; others stay. */
function dyer(from: string, to: string): (colour: string) => string {
  const main = hueOf(from);
  const isGrey = main.saturation < 0.12;
  return colour => {
    const { hue, saturation, light } = hueOf(colour);
    const apart = Math.abs(((hue - main.hue + 540) % 360) - 180);
    if (isGrey ? saturation > 0.3 : saturation < 0.04 || apart > 38) return colour;
    return light < main.light ? darker(to, (1 - light / main.light) * 0.9) : lighter(to, (light - main.light) / (1 - main.light));
  };
}
const full = (colour: string) => (colour.length === 4 ? colour.replace(/[^#]/g, '$&$&') : colour).toLowerCase();
const dyedArt = (art: string, dye: (colour: string) => string) =>
  art.replace(/#(?:[\da-f]{6}|[\da-f]{3})(?=["';])/gi, colour => dye(full(colour)));

export const dyed = async (art: string, to: string): Promise<string> => dyedArt(art, dyer(await mainColour(art), to));

/** Its pieces have the new colour too. */
export async function dyedFood(food: Food, to: string): Promise<Food> {
  if (food.kind === 'liquid' || food.kind === 'powder') return { ...food, colour: to };
  const dye = dyer(await mainColour(food.art), to);
  const { inside, cuts } = food;
  return {
    ...food,
    art: dyedArt(food.art, dye),
    colour: to,
    inside: inside && { ...inside, skin: dye(inside.skin), flesh: dye(inside.flesh), coreColour: dye(inside.coreColour) },
    cuts: cuts && Object.fromEntries(Object.entries(cuts).map(([way, art]) => [way, dyedArt(art, dye)])),
  };
}
