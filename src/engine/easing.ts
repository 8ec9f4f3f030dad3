/** From 0 to 1; may swing beyond on the way. */
export type Easing = (t: number) => number;

const turned =
  (easeIn: Easing): Easing =>
  t =>
    1 - easeIn(1 - t);
const both =
  (easeIn: Easing): Easing =>
  t =>
    t < 0.5 ? easeIn(2 * t) / 2 : 1 - easeIn(2 - 2 * t) / 2;

const quad: Easing = t => t * t,
  cubic: Easing = t => t ** 3,
  sine: Easing = t => 1 - Math.cos((t * Math.PI) / 2),
  expo: Easing = t => (t === 0 ? 0 : 2 ** (10 * (t - 1))),
  back: Easing = t => t * t * (2.70158 * t - 1.70158),
  elastic: Easing = t => (t === 0 || t === 1 ? t : -(2 ** (10 * (t - 1))) * Math.sin(((t - 1.075) * 2 * Math.PI) / 0.3));

function bounceOut(t: number): number {
  if (t < 1 / 2.75) return 7.5625 * t * t;
  const [start, floor] = t < 2 / 2.75 ? [1.5, 0.75] : t < 2.5 / 2.75 ? [2.25, 0.9375] : [2.625, 0.984375];
  return 7.5625 * (t - start / 2.75) ** 2 + floor;
}

export const ease = {
  linear: (t => t) as Easing,
  quadIn: quad,
  quadOut: turned(quad),
  quadInOut: both(quad),
  cubicIn: cubic,
  cubicOut: turned(cubic),
  cubicInOut: both(cubic),
  sineIn: sine,
  sineOut: turned(sine),
  sineInOut: both(sine),
  expoIn: expo,
  expoOut: turned(expo),
  backIn: back,
  backOut: turned(back),
  backInOut: both(back),
  elasticOut: turned(elastic),
  bounceOut: bounceOut as Easing,
};
