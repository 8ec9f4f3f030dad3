import { SilentPlayer, type Sound, type SoundPlayer } from '../engine/index.ts';

/** Samples a second of decoded sounds. Half of what a phone plays: a game's effects sound the same and take half the memory. */
const RATE = 22050;

/** The names in Safari before 14.1, which decodes for no lower rate than `OLD_RATE`, and answers by callbacks. */
interface OldNames {
  webkitAudioContext: typeof AudioContext;
  webkitOfflineAudioContext: typeof OfflineAudioContext;
}
const old = globalThis as unknown as OldNames;
const OLD_RATE = 44100;

interface DecodedSound extends Sound {
  buffer: AudioBuffer | null;
}

/** Plays sounds through WebAudio. Browsers stay silent until the player has touched the page: call `wake` at each touch. */
export class WebSound extends SilentPlayer {
  private context: AudioContext | null = null;
  private readonly voices = new Map<number, { source: AudioBufferSourceNode; volume: GainNode; end: number }>();
  private output: AudioNode | null = null;
  private isAsleep = false;

  async decode(file: ArrayBuffer): Promise<Sound> {
    const decoder = globalThis.OfflineAudioContext
        ? new OfflineAudioContext(1, 1, RATE)
        : new old.webkitOfflineAudioContext(1, 1, OLD_RATE),
      buffer = await new Promise<AudioBuffer>((done, fail) => void decoder.decodeAudioData(file, done, fail)?.catch(fail));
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
    // short ones come often: no two are quite the same
    if (!source.loop && buffer.duration < 0.42) source.playbackRate.value = 0.94 + 0.12 * Math.random();
    volume.gain.value = options.volume ?? 1;
    source.connect(volume).connect(this.output!);
    source.start();
    const end = source.loop ? Number.POSITIVE_INFINITY : context.currentTime + buffer.duration / source.playbackRate.value;
    if (!source.loop) {
      volume.gain.setValueAtTime(volume.gain.value, end - Math.min(0.25, buffer.duration * 0.15));
      volume.gain.linearRampToValueAtTime(0, end);
    }
    this.voices.set(id, { source, volume, end });
    return id;
  }

  override stop(id: number): void {
    super.stop(id);
    const voice = this.voices.get(id);
    if (!voice) return;
    this.voices.delete(id);
    const now = this.context!.currentTime;
    // the game's clock runs ahead by up to a frame
    if (voice.end < now + 0.15) return;
    voice.volume.gain.cancelScheduledValues(now);
    voice.volume.gain.setTargetAtTime(0, now, 0.02);
    voice.source.stop(now + 0.1);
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
      if (!this.context) {
        const context = new (globalThis.AudioContext ?? old.webkitAudioContext)(),
          limiter = context.createDynamicsCompressor(),
          volume = context.createGain(),
          manner = { threshold: -5, knee: 3, ratio: 20, attack: 0.001, release: 0.15 };
        for (const [name, value] of Object.entries(manner)) limiter[name as keyof typeof manner].value = value;
        // the limiter makes up for what it takes, also where it takes nothing
        volume.gain.value = 0.8;
        limiter.connect(volume).connect(context.destination);
        this.context = context;
        this.output = limiter;
      }
    } catch {
      // no sound device: the game goes on without
    }
    return this.context;
  }
}
