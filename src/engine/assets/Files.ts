import type { Sound } from '../sound.ts';
import type { Texture } from './Texture.ts';

/** No answer came, or none that tells anything about the file: it is worth asking again. */
export class Unreachable extends Error {}

/**
 * Fetches single files by address. Every promise ends, at the latest when nothing has come for some 15 seconds, and fails with an
 * Error that names the address.
 */
export interface Files {
  text(address: string): Promise<string>;
  image(address: string): Promise<Texture>;
  sound(address: string): Promise<Sound>;
  /** Many texts and images on their way together. When it has answered, whoever asks for one of them gets it from there. */
  pack?(address: string): Promise<void>;
}
