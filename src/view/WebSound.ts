import { SilentPlayer, type Sound, type SoundPlayer } from '../engine/index.ts';

/** Samples a second of decoded sounds. Half of what a phone plays: a game's effects sound the same and take half the memory. */
const RATE = 22050;
/** Seconds in which a sound dies away that plays to its end: many are made to go on for ever. */
const FADE = 0.25;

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

interface Voice {
  source: AudioBufferSourceNode;
  gain: AudioParam;
  /** On the clock of the machine's sound. */
  end: number;
}

/** Plays sounds through WebAudio. Browsers stay silent until the player has touched the page: call `wake` at each touch. */
export class WebSound extends SilentPlayer {
  private context: AudioContext | null = null;
  private output: AudioNode | null = null;
  private readonly voices = new Map<number, Voice>();
  private isAsleep = false;

  async decode(file: ArrayBuffer): Promise<Sound> {
    const decoder = globalThis.OfflineAudioContext
      ? new OfflineAudioContext(1, 1, RATE)
      : new old.webkitOfflineAudioContext(1, 1, OLD_RATE);
    const buffer = await new Promise<AudioBuffer>((done, fail) => void decoder.decodeAudioData(file, done, fail)?.catch(fail));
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
    const id = super.play(sound, options);
    const { buffer } = sound as DecodedSound;
    const context = this.open();
    // what was meant for a moment that nobody could hear must not sound later, all at once
    if (!buffer || !context || !(options.loop || this.isHeard(context))) return id;
    const { loop = false, volume = 1 } = options;
    const source = context.createBufferSource();
    const node = context.createGain();
    const { gain } = node;
    // short ones come often, and no two are quite the same; from the chime on they are music, and stay in tune
    const speed = loop || buffer.duration > 0.42 ? 1 : 0.94 + 0.12 * Math.random();
    const end = loop ? Number.POSITIVE_INFINITY : context.currentTime + buffer.duration / speed;
    source.buffer = buffer;
    source.loop = loop;
    source.playbackRate.value = speed;
    gain.value = volume;
    if (!loop) {
      gain.setValueAtTime(volume, end - Math.min(FADE, 0.15 * buffer.duration));
      gain.linearRampToValueAtTime(0, end);
    }
    source.connect(node).connect(this.output!);
    source.start();
    this.voices.set(id, { source, gain, end });
    return id;
  }

  override stop(id: number): void {
    super.stop(id);
    const voice = this.voices.get(id);
    this.voices.delete(id);
    // the game's clock runs ahead, by up to a frame: what is almost over ends by itself
    if (!voice || voice.end < this.context!.currentTime + FADE) return;
    this.turn(voice, 0);
    voice.source.stop(this.context!.currentTime + 0.1);
  }

  override setVolume(id: number, volume: number): void {
    const voice = this.voices.get(id);
    if (voice) this.turn(voice, volume);
  }

  /** Quickly, but without a click. */
  private turn({ gain }: Voice, volume: number): void {
    const { currentTime } = this.context!;
    gain.cancelScheduledValues(currentTime);
    gain.setTargetAtTime(volume, currentTime, 0.02);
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
        const context = new (globalThis.AudioContext ?? old.webkitAudioContext)();
        this.output = limited(context);
        this.context = context;
      }
    } catch {
      // no sound device: the game goes on without
    }
    return this.context;
  }
}

/** Ten chops at once would be seven times too loud. */
function limited(context: AudioContext): AudioNode {
  const limiter = context.createDynamicsCompressor();
  const volume = context.createGain();
  const manner = { threshold: -5, knee: 3, ratio: 20, attack: 0.001, release: 0.15 };
  for (const [name, value] of Object.entries(manner)) limiter[name as keyof typeof manner].value = value;
  // the limiter makes up for what it takes, also where it takes nothing
  volume.gain.value = 0.8;
  limiter.connect(volume).connect(context.destination);
  return limiter;
}
