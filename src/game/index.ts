import './popups/index.ts';
import './ui/index.ts';

export { game } from './Game.ts';
export { parking } from './parking.ts';
