import { machine } from '../../engine/index.ts';
import { obtain } from './assetCache.ts';
import { _downloadAudioClip } from './downloads.ts';
import type { ZezuzLevelBase } from './ZezuzLevelBase.ts';

/** Sounds with one of these in their address are music. */
const MUSIC = /[/_]bgm/;

/** Asked for, and with an id once it plays. */
interface PlayedSound {
  url: string;
  id?: number;
}

/** The sounds that one level plays. */
export class LevelSounds {
  /** Those that load or play now, the earliest first. */
  readonly list: PlayedSound[] = [];

  constructor(private readonly level: ZezuzLevelBase) {}

  /** Answers the sound's id, or -1 when it doesn't play: it is missing, was stopped meanwhile, or the level isn't on the screen. */
  async play(url: string, loop = false, volume = 1): Promise<number> {
    if (!this.level.runs || this.level.isParked) return -1;
    const entry: PlayedSound = { url };
    this.list.push(entry);
    try {
      const sound = await obtain(url, () => _downloadAudioClip(url));
      if (!this.list.includes(entry)) return -1;
      const isMuted = MUSIC.test(url) ? globalThis.isBgmMute : globalThis.isEffectMute;
      entry.id = machine.sound.play(sound, { loop, volume: isMuted ? 0 : volume, ended: () => this.drop(entry) });
      return entry.id;
    } catch (error) {
      machine.failed(error);
      this.drop(entry);
      return -1;
    }
  }

  /** Stops the earliest of that address; one that still loads won't play. */
  stop(url: string): void {
    const entry = this.list.find(sound => sound.url === url);
    if (!entry) return;
    this.drop(entry);
    if (entry.id !== undefined) machine.sound.stop(entry.id);
  }

  stopAll(): void {
    for (const { url } of [...this.list]) this.stop(url);
  }

  private drop(entry: PlayedSound): void {
    const index = this.list.indexOf(entry);
    if (index >= 0) this.list.splice(index, 1);
  }
}
