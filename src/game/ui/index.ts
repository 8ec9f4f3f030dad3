export * from './Coin.ts';
export * from './Heart.ts';
