export * from './Coin.ts';
export * from './Heart.ts';
export * from './UrgeUpdate.ts';
