/** What one device has counted. These numbers only grow, so where two records meet the higher one is right. */
export interface Purse {
  device: string;
  /** Coins. */
  earned: number;
  spent: number;
  /** Bought or rewarded. */
  hearts: number;
}

export const coinsIn = (purses: Purse[]): number => purses.reduce((sum, { earned, spent }) => sum + earned - spent, 0);
export const heartsIn = (purses: Purse[]): number => purses.reduce((sum, { hearts }) => sum + hearts, 0);

/** Adds to the purse of that device. What is spent is below 0. */
export function count(purses: Purse[], device: string, { coins = 0, hearts = 0 }): void {
  const purse = purses.find(one => one.device === device) ?? { device, earned: 0, spent: 0, hearts: 0 };
  if (!purses.includes(purse)) purses.push(purse);
  purse.earned += Math.max(0, coins);
  purse.spent += Math.max(0, -coins);
  purse.hearts += Math.max(0, hearts);
}

/** For each device the higher numbers. */
export function unitePurses(some: Purse[], others: Purse[]): Purse[] {
  const purses = new Map<string, Purse>();
  for (const purse of [...some, ...others]) {
    const { device, earned, spent, hearts } = purses.get(purse.device) ?? purse;
    purses.set(device, {
      device,
      earned: Math.max(earned, purse.earned),
      spent: Math.max(spent, purse.spent),
      hearts: Math.max(hearts, purse.hearts),
    });
  }
  return [...purses.values()];
}
