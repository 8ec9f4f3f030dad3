import { SilentPlayer, type Sound, type SoundPlayer } from '../engine/index.ts';

/** Samples a second of decoded sounds. Half of what a phone plays: a game's effects sound the same and take half the memory. */
const RATE = 22050;

interface DecodedSound extends Sound {
  buffer: AudioBuffer | null;
}

/** Plays sounds through WebAudio. Browsers stay silent until the player has touched the page: call `wake` at each touch. */
export class WebSound extends SilentPlayer {
  private context: AudioContext | null = null;
  private readonly voices = new Map<number, { source: AudioBufferSourceNode; volume: GainNode }>();
  private isAsleep = false;

  async decode(file: ArrayBuffer): Promise<Sound> {
    const buffer = await new OfflineAudioContext(1, 1, RATE).decodeAudioData(file);
    const sound: DecodedSound = {
      duration: buffer.duration,
      buffer,
      release() {
        sound.buffer = null;
      },
    };
    return sound;
  }

  override play(sound: Sound, options: Parameters<SoundPlayer['play']>[1] = {}): number {
    const id = super.play(sound, options),
      { buffer } = sound as DecodedSound,
      context = this.open();
    // what was meant for a moment that nobody could hear must not sound later, all at once
    if (!buffer || !context || !(options.loop || this.isHeard(context))) return id;
    const source = context.createBufferSource(),
      volume = context.createGain();
    source.buffer = buffer;
    source.loop = options.loop ?? false;
    volume.gain.value = options.volume ?? 1;
    source.connect(volume).connect(context.destination);
    source.start();
    this.voices.set(id, { source, volume });
    return id;
  }

  override stop(id: number): void {
    super.stop(id);
    const voice = this.voices.get(id);
    if (!voice) return;
    this.voices.delete(id);
    voice.source.stop();
    voice.volume.disconnect();
  }

  override setVolume(id: number, volume: number): void {
    const voice = this.voices.get(id);
    if (voice) voice.volume.gain.value = volume;
  }

  override pauseAll(): void {
    super.pauseAll();
    this.wake();
  }

  override resumeAll(): void {
    super.resumeAll();
    this.wake();
  }

  /** For the time in the background. Whatever `pauseAll` paused stays so afterwards. */
  sleep(isAsleep: boolean): void {
    this.isAsleep = isAsleep;
    this.wake();
  }

  /** Brings the machine's sound into line with whether anything should be heard now. */
  wake(): void {
    const context = this.open();
    if (!context || this.isWanted === (context.state === 'running')) return;
    // refused before the first touch, and during a phone call: the next touch asks again
    (this.isWanted ? context.resume() : context.suspend()).catch(() => {});
  }

  private get isWanted(): boolean {
    return this.runs && !this.isAsleep;
  }

  /** Now, or in a moment, when the player's first touch has woken the machine. */
  private isHeard(context: AudioContext): boolean {
    return context.state === 'running' || (this.isWanted && navigator.userActivation?.isActive);
  }

  private open(): AudioContext | null {
    try {
      this.context ??= new AudioContext();
    } catch {
      // no sound device: the game goes on without
    }
    return this.context;
  }
}
