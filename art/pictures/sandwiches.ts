/** Sandwiches so thick that the front shows what lies in them. */
import { ball, box, line, oval, path, roundedBox, shine, solid } from '../draw.ts';
import { cutInto, type Food, thing } from './foods.ts';

const CRUST = '#cf9048';
const CRUMB = '#fdeecb';

/** A layer, seen from the front: its middle lies at this height, its ends at x 12 and 116. */
type Layer = (y: number) => string;

const row = (count: number, draw: (x: number) => string) =>
  Array.from({ length: count }, (_, i) => draw(12 + (104 * (i + 0.5)) / count)).join('');

const lettuce: Layer = y => solid(`M8 ${y - 7}h112v7${'q-8 13-16 0'.repeat(7)}z`, '#7cc852', 4);
const tomato: Layer = y =>
  row(3, x => ball(x, y, 19, 8, '#e8382a', 4) + oval(x - 7, y, 2.6, 1.8, '#ffd98a') + oval(x + 7, y, 2.6, 1.8, '#ffd98a'));
const egg: Layer = y => box(10, y - 10, 108, 20, 9, '#ffffff', 3) + row(2, x => ball(x, y, 18, 7.5, '#ffb21c', 4));
const sausage: Layer = y => row(5, x => ball(x, y, 11.5, 10, '#7d3a1c', 4) + oval(x, y, 8, 6.5, '#b5673a'));

const eggRoll: Layer = y =>
  row(4, x => box(x - 13, y - 14, 26, 28, 9, '#ffd24f', 4) + line(`M${x + 5} ${y - 4}q-4-7-9-1t4 9 9-4`, '#e59a22', 2.4));

const breakfast = egg(92) + sausage(80) + lettuce(70) + egg(58) + tomato(46);

/** A slice from the front. */
const bread = (y: number, crumb: string) => box(10, y, 108, 22, 9, CRUST, 3) + box(15, y + 4, 98, 14, 6, crumb, 2);

const top =
  solid('M26 4h76q12 0 14 11l3 15q2 11-10 11H19Q7 41 9 30l3-15Q14 4 26 4z', CRUST, 4) +
  solid('M29 8h70q9 0 11 8l2 12q1 8-7 8H23q-8 0-7-8l2-12q2-8 11-8z', '#f6c987', 4) +
  shine(36, 16, 10, 3, -8);
/** With less in it the upper slice lies lower. */
const whole = (filling: string, lower = 0) =>
  bread(100, '#e0a860') + filling + `<g transform="translate(0 ${lower})">${box(8, 25, 112, 18, 8, CRUST, 4)}${top}</g>`;

/** A cut face shows the crumb of the bread, and the film around it. */
const half = (filling: string) => box(3, 12, 122, 114, 16, '#cbe6f0', 5) + bread(100, CRUMB) + filling + bread(20, CRUMB);
const halves = (face: string) => [0, 66].map(x => `<g transform="translate(${x} 12) scale(.484 .82)">${face}</g>`).join('');

const film =
  path(roundedBox(3, 2, 122, 122, 18), '#d8f2fa', 'opacity=".18"') +
  line('M14 40 38 12M14 62 58 10M112 118l10-14M20 116q-8-20-4-40M108 26q10 20 8 52', '#ffffff', 3.5, 'opacity=".85"');

export const sandwiches: Record<string, Food> = {
  'breakfast sandwich': cutInto(thing(whole(breakfast)), halves(half(breakfast))),
  'sandwich in film': cutInto(thing(whole(breakfast) + film), halves(half(breakfast))),
  'egg roll sandwich': thing(whole(eggRoll(86), 30)),
  'sandwich half': thing(half(breakfast)),
};
