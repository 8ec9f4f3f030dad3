import { bundle, machine } from '../engine/index.ts';
import { MUSIC } from './Constant.ts';

/** Music and effects of the screens, from the bundle "game". */
class Sound {
  private isMute = false;
  /** What should play, and what does. */
  private music = '';
  private playing = { name: '', id: -1 };

  /** `end` is called once: when the sound is over, or when it can't be played. */
  async playSound(name: string, loop = false, end?: () => void): Promise<void> {
    try {
      const clip = await bundle('game').sound(name);
      machine.sound.play(clip, { loop, volume: globalThis.isEffectMute ? 0 : 1, ended: end });
    } catch (error) {
      console.error('[sound] playSound() error', error);
      end?.();
    }
  }

  playBgm(name: string = MUSIC[0]): Promise<void> {
    this.music = name;
    return this.refreshMusic();
  }

  getMute(): boolean {
    return this.isMute;
  }

  /** Silences everything, levels too, as for an advert; afterwards all of it goes on where it was. */
  setMute(on: boolean): void {
    this.isMute = on;
    if (on) machine.sound.pauseAll();
    else machine.sound.resumeAll();
  }

  /** The player's choice. Before any music was asked for, switching it on starts the usual one. */
  setBgmMute(on: boolean): void {
    globalThis.isBgmMute = on;
    this.music ||= MUSIC[0];
    void this.refreshMusic();
  }

  /** The player's choice. What plays already plays on. */
  setEffectMute(on: boolean): void {
    globalThis.isEffectMute = on;
  }

  private async refreshMusic(): Promise<void> {
    const name = globalThis.isBgmMute ? '' : this.music;
    if (name === this.playing.name) return;
    if (this.playing.id >= 0) machine.sound.stop(this.playing.id);
    const mine = { name, id: -1 };
    this.playing = mine;
    if (!name) return;
    try {
      const clip = await bundle('game').sound(name);
      if (this.playing === mine) mine.id = machine.sound.play(clip, { loop: true });
    } catch (error) {
      console.error('[sound] playBgm() error', error);
      if (this.playing === mine) this.playing = { name: '', id: -1 };
    }
  }
}

globalThis.isBgmMute = false;
globalThis.isEffectMute = false;

export const sound = new Sound();
