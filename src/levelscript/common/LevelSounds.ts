import { events, machine, type Sound } from '../../engine/index.ts';
import { GameEvent } from '../../levelEvents.ts';
import { obtain } from './assetCache.ts';
import { _downloadAudioClip } from './downloads.ts';
import { isHalted } from './halt.ts';
import type { ZezuzLevelBase } from './ZezuzLevelBase.ts';

/** Sounds with one of these in their address are music. */
const MUSIC = /[/_]bgm/;

/** Asked for, and with an id once it plays. */
interface PlayedSound {
  url: string;
  loop: boolean;
  volume: number;
  id?: number;
}

/** The sounds that one level plays. */
export class LevelSounds {
  /** Those that load or play now, the earliest first. */
  readonly list: PlayedSound[] = [];

  constructor(private readonly level: ZezuzLevelBase) {
    // the player may switch sounds off meanwhile
    for (const event of Object.values(GameEvent)) events.on(event, () => this.adjustLoops(), this);
  }

  /** Loads them, so that each can come at once. One that doesn't come is asked for again when its moment is there. */
  prepare(urls: string[]): void {
    for (const url of urls) load(url).catch(() => {});
  }

  /** Answers the sound's id, or -1 when it doesn't play: it is missing, was stopped meanwhile, or the level isn't on the screen. */
  async play(url: string, loop = false, volume = 1): Promise<number> {
    if (!this.level.runs || this.level.isParked) return -1;
    const entry: PlayedSound = { url, loop, volume };
    this.list.push(entry);
    try {
      const sound = await load(url);
      if (!this.list.includes(entry)) return -1;
      entry.id = machine.sound.play(sound, { loop, volume: volumeOf(entry), ended: () => this.drop(entry) });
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

  private adjustLoops(): void {
    for (const entry of this.list) if (entry.loop && entry.id !== undefined) machine.sound.setVolume(entry.id, volumeOf(entry));
  }

  private drop(entry: PlayedSound): void {
    const index = this.list.indexOf(entry);
    if (index >= 0) this.list.splice(index, 1);
  }
}

const load = (url: string): Promise<Sound> => obtain(url, () => _downloadAudioClip(url));

/** What repeats until the player acts is silent while he can't. */
function volumeOf({ url, loop, volume }: PlayedSound): number {
  const isMuted = MUSIC.test(url) ? globalThis.isBgmMute : globalThis.isEffectMute;
  return isMuted || (loop && isHalted()) ? 0 : volume;
}
