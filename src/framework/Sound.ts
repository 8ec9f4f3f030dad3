import { bundle, host } from '../engine/index.ts';

/** Music and effects of the screens, from the bundle "game". */
class Sound {
  private isMute = false;
  private readonly effects = new Set<number>();
  /** What should play, and what does. */
  private music = '';
  private playing = { name: '', id: -1 };

  /** `end` is called once: when the sound is over, or when it can't be played. */
  async playSound(name: string, loop = false, end?: () => void): Promise<void> {
    try {
      const clip = await bundle('game').sound(name);
      const id = host.sound.play(clip, {
        loop,
        volume: this.effectVolume,
        ended: () => {
          this.effects.delete(id);
          end?.();
        },
      });
      this.effects.add(id);
    } catch (error) {
      console.error('[sound] playSound() error', error);
      end?.();
    }
  }

  playBgm(name = 'audio/bgm'): Promise<void> {
    this.music = name;
    return this.refreshMusic();
  }

  getMute(): boolean {
    return this.isMute;
  }

  /** Silences everything, as for an advert, whatever the player has set. */
  setMute(on: boolean): void {
    this.isMute = on;
    for (const id of this.effects) host.sound.setVolume(id, this.effectVolume);
    void this.refreshMusic();
  }

  setBgmMute(on: boolean): void {
    globalThis.isBgmMute = on;
    if (!on) this.music ||= 'audio/bgm';
    void this.refreshMusic();
  }

  /** Effects that play already play on. */
  setEffectMute(on: boolean): void {
    globalThis.isEffectMute = on;
  }

  private get effectVolume(): number {
    return this.isMute || globalThis.isEffectMute ? 0 : 1;
  }

  private async refreshMusic(): Promise<void> {
    const name = this.isMute || globalThis.isBgmMute ? '' : this.music;
    if (name === this.playing.name) return;
    if (this.playing.id >= 0) host.sound.stop(this.playing.id);
    const mine = { name, id: -1 };
    this.playing = mine;
    if (!name) return;
    try {
      const clip = await bundle('game').sound(name);
      if (this.playing === mine) mine.id = host.sound.play(clip, { loop: true });
    } catch (error) {
      console.error('[sound] playBgm() error', error);
      if (this.playing === mine) this.playing = { name: '', id: -1 };
    }
  }
}

globalThis.isBgmMute = false;
globalThis.isEffectMute = false;

export const sound = new Sound();
