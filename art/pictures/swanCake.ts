/** A flat cake with a swan on its chocolate: the swan is shaped of sugar dough step by step, its wings are chocolate feathers. */
import { ball, centred, clipped, darker, ellipsePath, fan, lighter, line, oval, path, shine, solid, turned } from '../draw.ts';
import { type Food, thing } from './foods.ts';
import { tier } from './pastry.ts';

const CHOCOLATE = '#6a3d27';
const SUGAR = '#fffaf2';
const SPONGE = '#e9b763';

/** Piped onto paper, it runs flat. */
const drop =
  ball(64, 66, 56, 46, CHOCOLATE, 9) +
  line('M34 70a30 22 0 0 0 60 0 24 17 0 0 0-46-6 16 11 0 0 0 30 4', darker(CHOCOLATE, 0.3), 5) +
  shine(42, 42, 16, 6, -28, 0.8);

/** A drop that was spread to the right: thick where it was, with the grooves of the knife. */
const FEATHER = 'M4 66C4 42 26 30 50 34c30 4 56 16 74 30-18 14-46 30-76 32C22 98 4 88 4 66z';
const feather =
  solid(FEATHER, CHOCOLATE, 7) +
  clipped(
    fan(6, 34, 100, x => line(`M${x} 64 ${x - 20} 36M${x} 66 ${x - 20} 96`, darker(CHOCOLATE, 0.4), 3)) +
      line('M18 65h100', lighter(CHOCOLATE, 0.35), 5),
    FEATHER,
  ) +
  shine(30, 48, 12, 4, -18, 0.6);

/** Feathers that spread from a shoulder at the lower left, the longest one uppermost. */
const wing = fan(5, 8, -68, (angle, i) => {
  const long = 78 + 7 * i;
  return turned(
    `<g transform="translate(14 104) scale(${long / 124} ${long / 150}) translate(-4 -66)">${path(FEATHER, darker(CHOCOLATE, 0.6), `stroke="${darker(CHOCOLATE, 0.6)}" stroke-width="7"`)}${feather}</g>`,
    angle,
    14,
    104,
  );
});

// --- the swan: dark lines lie below light ones, so that neck and body become one

const BODY = 'M8 96C8 76 34 66 62 66s52 8 52 28-22 30-54 30S8 116 8 96z';
const TAIL = 'M84 74q24-2 40-24 4 34-18 56z';
const NECK = 'M30 94C6 70 56 46 40 24 34 12 20 14 18 26';
/** Neck, tail and body in one piece. */
const shaped = (neck: string, tail = '') => {
  const shade = darker(SUGAR, 0.24);
  return (
    line(neck, shade, 26) +
    (tail && solid(tail, SUGAR, 5, shade)) +
    solid(BODY, SUGAR, 8, shade) +
    line(neck, SUGAR, 20, 'transform="translate(-1.5 -1.5)"')
  );
};
const sugarSwan = shaped(NECK, TAIL) + line('M58 88q26 10 46-6', darker(SUGAR, 0.2), 4);
const beak = solid('M14 20 -6 38q10 6 22-2z', '#f5862e', 4);
const face = path('M6 26q8-8 14-6l-2 14q-6 2-10-2z', '#3a2218') + oval(25, 20, 3.6, 4, '#3a2218') + oval(24, 18.8, 1.3, 1.3, '#ffffff');

// --- the cake, in layers of one outline from above

const pores = [24, 40, 56, 74, 92, 106].map((x, i) => oval(x, 52 + (i % 2) * 7, 3, 1.8, darker(SPONGE, 0.2))).join('');
const flatSponge = tier(SPONGE, 22, path('M0 0h128v32q-64 38-128 0z', '#c98436') + pores, '#dc9a46');
const glaze = (() => {
  const rim = (x: number) => 26 + 22 * Math.sqrt(Math.max(0, 1 - ((x - 64) / 60) ** 2));
  const runs = (c: string, dy: number) =>
    fan(13, 9, 119, (x, i) => line(`M${x} ${rim(x) - 5 + dy}v${[9, 17, 7, 14, 22, 8, 16, 8, 20, 11, 15, 8, 10][i]}`, c, 10));
  return (
    runs(darker(CHOCOLATE, 0.5), 2) +
    runs(darker(CHOCOLATE, 0.15), 0) +
    oval(64, 26, 60, 22, CHOCOLATE) +
    oval(64, 25, 55, 18, darker(CHOCOLATE, 0.2)) +
    shine(34, 18, 14, 3, -14, 0.6)
  );
})();
const lifted = (art: string, by: number) => `<g transform="translate(0 ${-by})">${art}</g>`;
const swanCake =
  lifted(tier(SPONGE, 22, pores) + lifted(tier(SUGAR, 9), 9) + lifted(tier('#b98058', 9), 18) + lifted(glaze, 19), -72) +
  centred(sugarSwan + beak + face, 58, 44, 82) +
  centred(wing, 92, 34, 60) +
  centred(wing, 84, 46, 56);

export const swanCakes: Record<string, Food> = {
  'chocolate drop': thing(drop, undefined, 5),
  'chocolate feather': thing(feather, undefined, 5),
  'chocolate wing': thing(wing),
  'pressed sugar dough': thing(
    ball(64, 64, 60, 26, SUGAR, 8) + clipped(oval(64, 56, 40, 12, lighter(SUGAR, 0.5)), ellipsePath(64, 64, 60, 26)),
  ),
  'sugar swan body': thing(solid(BODY, SUGAR, 8, darker(SUGAR, 0.24))),
  'sugar swan neck': thing(shaped('M30 94V20')),
  'sugar swan head': thing(shaped(NECK)),
  'plain sugar swan': thing(sugarSwan),
  'sugar swan with beak': thing(sugarSwan + beak),
  'sugar swan': thing(sugarSwan + beak + face),
  'flat sponge': thing(flatSponge),
  'thick cream layer': thing(tier(SUGAR, 9)),
  'chocolate glaze': thing(glaze),
  'swan cake': thing(swanCake),
};
