/**
 * All that animations change about a skeleton lies in one row of numbers: first 7 for each bone, then 4 for each slot,
 * its red, green, blue and alpha from 0 to 1. Angles are in radians.
 */
export const BONE = { x: 0, y: 1, rotation: 2, scaleX: 3, scaleY: 4, shearX: 5, shearY: 6 } as const;
export const BONE_ROW = 7;
export const SLOT_ROW = 4;
export const ALPHA = 3;

export const radians = Math.PI / 180;
