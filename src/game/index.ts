import './popups/index.ts';

export { game } from './Game.ts';
export { parking } from './parking.ts';
