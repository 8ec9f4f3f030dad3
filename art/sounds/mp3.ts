/** Makes sounds as files. */
import { Mp3Encoder } from '@breezystack/lamejs';
import { effects } from './effects.ts';
import { music } from './music.ts';
import { RATE } from './synth.ts';

const KILOBITS = 48;
/** Samples of a frame. The encoder puts as many before the sound. */
const FRAME = 576;

/** Heard over the rest: the player has worked for them. */
const REWARDS = ['success', 'cheer'];

/** A sound as MP3. Music is quieter than what happens over it. */
export function makeSound(sound: string): Buffer {
  const samples = effects[sound] ? effects[sound]().samples(REWARDS.includes(sound) ? 0.18 : 0.13) : music(sound).samples(0.045);
  const encoder = new Mp3Encoder(1, RATE, KILOBITS);
  const parts: Buffer[] = [];
  for (let i = 0; i < samples.length; i += 2 * FRAME) parts.push(Buffer.from(encoder.encodeBuffer(samples.subarray(i, i + 2 * FRAME))));
  const encoded = Buffer.concat([...parts, Buffer.from(encoder.flush())]);
  return Buffer.concat([gapless(encoded, samples.length), encoded]);
}

/**
 * A silent first frame that tells players which samples are the encoder's own: without it every sound starts 50 ms late and
 * loops have a gap.
 */
function gapless(sound: Buffer, samples: number): Buffer {
  const size = Math.floor((FRAME / 8) * ((KILOBITS * 1000) / RATE));
  const frame = Buffer.alloc(size);
  const frames = Math.round(sound.length / ((FRAME / 8) * ((KILOBITS * 1000) / RATE)));
  sound.copy(frame, 0, 0, 4);
  frame[2] &= ~2; // no padding byte
  frame.write('Info', 13, 'latin1');
  frame.writeUInt32BE(3, 17); // the number of frames and the size follow
  frame.writeUInt32BE(frames, 21);
  frame.writeUInt32BE(size + sound.length, 25);
  frame.write('LAME3.100', 29, 'latin1');
  frame.writeUIntBE(FRAME * 4096 + (frames * FRAME - FRAME - samples), 50, 3);
  return frame;
}
