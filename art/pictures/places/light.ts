/** Times of day: the sky, and the light that they throw on everything below it. */
import { blend, centred, dice, idOf, oval, rect } from '../../draw.ts';
import { noto } from '../../noto.ts';

export type Time = 'day' | 'morning' | 'evening' | 'night';

/** The sky from top to horizon, its clouds, and how much red, green and blue reaches the ground. */
const times: Record<Time, { sky: [string, string]; clouds: string; light: [number, number, number] }> = {
  day: { sky: ['#84cdf2', '#def4fd'], clouds: '#ffffff', light: [1, 1, 1] },
  morning: { sky: ['#a3b9ee', '#ffe2bd'], clouds: '#fff3ea', light: [1.04, 0.97, 0.88] },
  evening: { sky: ['#6d64ad', '#ffae72'], clouds: '#ffc9a8', light: [1, 0.85, 0.76] },
  night: { sky: ['#1d2f5e', '#56679e'], clouds: '#7c8abb', light: [0.46, 0.54, 0.8] },
};

/** Whatever lies in a box of w x h, in the light of that time; less of it comes into a room. */
export function lit(svg: string, w: number, h: number, time: Time, share = 1): string {
  if (time === 'day') return svg;
  const [r, g, b] = times[time].light.map(v => (1 + (v - 1) * share).toFixed(3));
  const id = idOf(`light ${w} ${h} ${time} ${share}`);
  return (
    `<filter id="${id}" filterUnits="userSpaceOnUse" x="0" y="0" width="${w}" height="${h}" color-interpolation-filters="sRGB">` +
    `<feColorMatrix values="${r} 0 0 0 0 0 ${g} 0 0 0 0 0 ${b} 0 0 0 0 0 1 0"/></filter><g filter="url(#${id})">${svg}</g>`
  );
}

export function sky(w: number, h: number, time: Time): string {
  const { sky, clouds } = times[time];
  const b = blend(...sky);
  const size = Math.min(w, h * 1.2);
  return b.defs + rect(0, 0, w, h, 0, b.fill) + lights(w, h, size, time) + cloudsOf(w, h, clouds, time === 'night' ? 0.35 : 0.85);
}
/** The sky above a roof, where a cloud behind it would look like half a sun. */
export const clearSky = (w: number, h: number, time: Time) => rect(0, 0, w, h, 0, times[time].sky[0]);
function lights(w: number, h: number, size: number, time: Time): string {
  if (time === 'day') return '';
  if (time === 'night') {
    const roll = dice(5);
    const stars = Array.from({ length: 70 }, () => {
      const r = size * (0.002 + roll() * 0.003);
      return oval(roll() * w, roll() * h * 0.9, r, r, '#fff6cf');
    });
    return stars.join('') + centred(noto('crescent-moon'), w * 0.82, h * 0.3, size * 0.17);
  }
  const [x, y, r, colour] = time === 'morning' ? [w * 0.16, h * 0.86, size * 0.09, '#fff3b8'] : [w * 0.8, h * 0.84, size * 0.12, '#ffd36b'];
  return oval(x, y, r * 1.8, r * 1.8, colour, 'opacity=".3"') + oval(x, y, r, r, colour);
}
const cloudsOf = (w: number, h: number, colour: string, opacity: number) =>
  [
    [0.14, 0.27, 0.2],
    [0.66, 0.17, 0.25],
    [0.42, 0.52, 0.14],
  ]
    .map(([x, y, s]) => {
      const r = s * Math.min(w, h * 1.5) * 0.3;
      const [cx, cy] = [x * w, y * h + r];
      return `<g opacity="${opacity}">${oval(cx, cy, r, r * 0.8, colour)}${oval(cx - r, cy + r * 0.3, r * 0.8, r * 0.5, colour)}${oval(cx + r * 1.1, cy + r * 0.25, r * 0.9, r * 0.55, colour)}</g>`;
    })
    .join('');
