/** The scripts of the levels. Each registers the class that its level's prefab names. */
export const levels: Record<number, () => Promise<unknown>> = {
  22521: () => import('./level3/Level22521.ts'),
  32295: () => import('./level5/Level32295.ts'),
};
