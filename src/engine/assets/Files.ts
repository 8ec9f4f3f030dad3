import type { Sound } from '../sound.ts';
import type { Texture } from './Texture.ts';

/** Fetches single files by address. Every promise ends within some 15 seconds, and fails with an Error that names the address. */
export interface Files {
  text(address: string): Promise<string>;
  image(address: string): Promise<Texture>;
  sound(address: string): Promise<Sound>;
}
