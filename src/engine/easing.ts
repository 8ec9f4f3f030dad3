/** From 0 to 1; may swing beyond on the way. */
export type Easing = (t: number) => number;

/**
 * Runs the curve backwards from its end: quad at 0.25 gives 1 - 0.5625 = 0.4375.
 */
const turned =
  (easeIn: Easing): Easing =>
  t =>
    1 - easeIn(1 - t);
/**
 * The halves meet at 0.5 because easeIn(1) is 1.
 */
const both =
  (easeIn: Easing): Easing =>
  t =>
    t < 0.5 ? easeIn(2 * t) / 2 : 1 - easeIn(2 - 2 * t) / 2;

const quad: Easing = t => t * t;
const sine: Easing = t => 1 - Math.cos((t * Math.PI) / 2);
/**
 * The power alone would begin at 2 ** -10, not 0.
 */
const expo: Easing = t => (t === 0 ? 0 : 2 ** (10 * (t - 1)));
/**
 * Below 0 until t is about 0.63.
 */
const back: Easing = t => t * t * (2.70158 * t - 1.70158);

export const ease = {
  linear: (t => t) as Easing,
  quadIn: quad,
  quadOut: turned(quad),
  quadInOut: both(quad),
  sineIn: sine,
  sineOut: turned(sine),
  sineInOut: both(sine),
  expoIn: expo,
  expoOut: turned(expo),
  backIn: back,
  backOut: turned(back),
  backInOut: both(back),
};
