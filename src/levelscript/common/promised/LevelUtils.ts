import { machine, type Point } from '../../../engine/index.ts';
import { LevelUtil } from '../LevelUtil.ts';

/** A second toolbox of level scripts. Where it shares a name with `LevelUtil`, `getRandomInt` is what differs. */
export class LevelUtils {
  static getRandomItem = LevelUtil.getRandomItem;
  static getTwoPosAngle = LevelUtil.getTwoPosAngle;
  static getTwoPosDistance = LevelUtil.getTwoPosDistance;
  static convertAngleToRadian = LevelUtil.angleToRadian;
  static isHex = LevelUtil.isHex;
  static hexToRgb = LevelUtil.hexToRgba;
  static rgbToHex = LevelUtil.rgbaToHex;
  static shuffle = LevelUtil.fisherYatesShuffle;

  /** `max` included. */
  static getRandomInt(min = 0, max = 1): number {
    return Math.floor(LevelUtils.getRandomFloat(min, max));
  }
  /** Below `max` + 1. */
  static getRandomFloat(min = 0, max = 1): number {
    return machine.random() * (max - min + 1) + min;
  }
  /** Degrees from the downward direction to that from `a` to `b`, anticlockwise; 0 when they are the same point. */
  static getDirectionAngle(a: Point, b: Point): number {
    return a.x === b.x && a.y === b.y ? 0 : LevelUtils.convertRadianToAngle(Math.atan2(b.y - a.y, b.x - a.x)) + 90;
  }
  static convertRadianToAngle(radians: number): number {
    return radians / (Math.PI / 180);
  }

  /** What JSON can carry of it. Only this one is called on an instance. */
  deepClone<T>(value: T): T {
    return JSON.parse(JSON.stringify(value));
  }
}
