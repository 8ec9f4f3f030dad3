/** The scripts of the levels. Each registers the class that its level's prefab names. */
export const levels: Record<number, () => Promise<unknown>> = {
  22521: () => import('./level3/Level22521.ts'),
  22803: () => import('./level3/Level22803.ts'),
  23359: () => import('./level3/Level23359.ts'),
  23439: () => import('./level3/Level23439.ts'),
  24462: () => import('./level3/Level24462.ts'),
  25467: () => import('./level3/Level25467.ts'),
  26497: () => import('./level3/Level26497.ts'),
  26592: () => import('./level3/Level26497.ts'),
  27116: () => import('./level3/Level27116.ts'),
  27210: () => import('./level3/Level27210.ts'),
  32002: () => import('./level5/Level32002.ts'),
  32257: () => import('./level5/Level32257.ts'),
  32295: () => import('./level5/Level32295.ts'),
  32605: () => import('./level5/Level32605.ts'),
  32891: () => import('./level5/Level32891.ts'),
  33128: () => import('./level5/Level33128.ts'),
};
