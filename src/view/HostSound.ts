import { SilentPlayer, type Sound, type SoundPlayer } from '../engine/index.ts';
import type { HostMachine, HostVoice } from './hostMachine.ts';

/** Hosts have only so many voices, and some fall silent when they are used up. */
const MOST = 8;

interface SoundFile extends Sound {
  path: string;
}

/** Plays sounds through the audio objects of a mini-game host. */
export class HostSound extends SilentPlayer {
  /** The earliest first. */
  private readonly voices = new Map<number, HostVoice>();

  constructor(private readonly host: HostMachine) {
    super();
  }

  describe(path: string, file: ArrayBuffer): Sound {
    const sound: SoundFile = { path, duration: mp3Seconds(new Uint8Array(file)), release() {} };
    return sound;
  }

  override play(sound: Sound, options: Parameters<SoundPlayer['play']>[1] = {}): number {
    const id = super.play(sound, options);
    const { path } = sound as SoundFile;
    const { loop = false, volume = 1 } = options;
    // what repeats may be heard later
    if (!volume && !loop) return id;
    this.makeRoom(path);
    const voice = this.host.createInnerAudioContext?.();
    if (!voice) return id;
    Object.assign(voice, { src: path, loop, volume });
    this.voices.set(id, voice);
    if (this.runs) voice.play();
    return id;
  }

  override stop(id: number): void {
    super.stop(id);
    this.free(id);
  }

  /** The same sound begins anew; another one takes the place of the earliest. What repeats goes on. */
  private makeRoom(path: string): void {
    const passing = [...this.voices].filter(([, { loop }]) => !loop);
    const given = passing.find(([, { src }]) => src === path) ?? (this.voices.size >= MOST ? passing[0] : undefined);
    if (given) this.free(given[0]);
  }

  private free(id: number): void {
    const voice = this.voices.get(id);
    this.voices.delete(id);
    voice?.stop();
    voice?.destroy();
  }

  override setVolume(id: number, volume: number): void {
    const voice = this.voices.get(id);
    if (voice) voice.volume = volume;
  }

  override pauseAll(): void {
    super.pauseAll();
    for (const voice of this.voices.values()) voice.pause();
  }

  override resumeAll(): void {
    super.resumeAll();
    for (const voice of this.voices.values()) voice.play();
  }
}

const KILOBITS = {
  1: [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320],
  2: [0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160],
};

/** Hosts tell the length of a sound only while it plays. The file's first frame has its bit rate. */
function mp3Seconds(file: Uint8Array): number {
  const start = file.findIndex((byte, i) => byte === 0xff && (file[i + 1] ?? 0) >= 0xe0);
  if (start < 0) return 0;
  const version = (file[start + 1]! >> 3) & 3;
  const rate = KILOBITS[version === 3 ? 1 : 2][file[start + 2]! >> 4];
  return rate ? ((file.length - start) * 8) / (rate * 1000) : 0;
}
