import type { Place } from './ground.ts';
import { indoors } from './indoors.ts';
import { outdoors } from './outdoors.ts';

export type { Place } from './ground.ts';
export type { Time } from './light.ts';
export const places: Record<string, Place> = { ...outdoors, ...indoors };
