import { machine, type Point } from '../../../engine/index.ts';
import { LevelUtil } from '../LevelUtil.ts';

const { getRandomItem, getTwoPosAngle, getTwoPosDistance, isHex, hexToRgba, rgbaToHex, angleToRadian, fisherYatesShuffle } = LevelUtil;

/** A second toolbox of level scripts. Where it shares a name with `LevelUtil`, `getRandomInt` is what differs. */
export const LevelUtils = {
  /** `max` included. */
  getRandomInt: (min = 0, max = 1): number => Math.floor(LevelUtils.getRandomFloat(min, max)),
  /** Below `max` + 1. */
  getRandomFloat: (min = 0, max = 1): number => machine.random() * (max - min + 1) + min,
  getRandomItem,
  getTwoPosAngle,
  getTwoPosDistance,
  /** Degrees from the downward direction to that from `a` to `b`, anticlockwise; 0 when they are the same point. */
  getDirectionAngle(a: Point, b: Point): number {
    return a.x === b.x && a.y === b.y ? 0 : LevelUtils.convertRadianToAngle(Math.atan2(b.y - a.y, b.x - a.x)) + 90;
  },
  convertAngleToRadian: angleToRadian,
  convertRadianToAngle: (radians: number): number => radians / (Math.PI / 180),
  isHex,
  hexToRgb: hexToRgba,
  rgbToHex: rgbaToHex,
  /** What JSON can carry of it. */
  deepClone: <T>(value: T): T => JSON.parse(JSON.stringify(value)),
  shuffle: fisherYatesShuffle,
};
