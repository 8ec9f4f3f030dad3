import type { Files, Texture } from '../engine/index.ts';

/** Packs whose pictures are kept: of the level on the screen, of the next one, and of the one before. */
const MOST = 3;

/** What a pack's own file tells. Names and paths count from the folder above it. */
export interface PackIndex {
  texts: Record<string, string>;
  /** Where sounds lie that have no file of their own. */
  sounds: Record<string, string>;
  /** The file in which the pictures lie, one after the other. */
  file: string;
  pictures: [path: string, size: number][];
}

export interface PackSource {
  /** Hands over a file as it comes. */
  bring(address: string, take: (part: Uint8Array) => void): Promise<void>;
  picture(file: Uint8Array): Promise<Texture>;
}

/** Files of which many can come together, with two requests in place of hundreds. */
export function withPacks(files: Files, source: PackSource): Files {
  const packs = new Map<string, Promise<Pack>>();
  /** The pack of each file that is known to lie in one. */
  const homes = new Map<string, string>();
  const sounds = new Map<string, string>();

  async function load(address: string): Promise<Pack> {
    const index: PackIndex = JSON.parse(await files.text(`${address}.json`));
    const root = address.replace(/[^/]+\/[^/]+$/, '');
    const pack = new Pack(index, root, take => source.bring(root + index.file, take));
    for (const file of pack.files) homes.set(file, address);
    for (const [name, file] of Object.entries(index.sounds)) sounds.set(root + name, root + file);
    return pack;
  }
  function open(address: string): Promise<Pack> {
    const pack = packs.get(address) ?? load(address);
    // the latest stands last
    packs.delete(address);
    packs.set(address, pack);
    pack.catch(() => packs.delete(address));
    if (packs.size > MOST) packs.delete(packs.keys().next().value!);
    return pack;
  }
  const packOf = (file: string) => {
    const home = homes.get(file);
    return home === undefined ? undefined : open(home);
  };

  return {
    ...files,
    async pack(address) {
      await open(address);
    },
    text: async address => (await packOf(address))?.texts.get(address) ?? files.text(address),
    sound: address => files.sound(sounds.get(address) ?? address),
    async image(address) {
      const pack = await packOf(address);
      return pack ? source.picture(await pack.picture(address)) : files.image(address);
    },
  };
}

class Pack {
  readonly texts: ReadonlyMap<string, string>;
  private readonly places = new Map<string, { from: number; to: number }>();
  private readonly size: number;
  private stream: Stream;

  constructor(
    { texts, pictures }: PackIndex,
    root: string,
    private readonly bring: (take: (part: Uint8Array) => void) => Promise<void>,
  ) {
    let at = 0;
    this.texts = new Map(Object.entries(texts).map(([path, text]) => [root + path, text]));
    for (const [path, size] of pictures) {
      this.places.set(root + path, { from: at, to: at + size });
      at += size;
    }
    this.size = at;
    this.stream = new Stream(this.size, bring);
  }

  get files(): string[] {
    return [...this.texts.keys(), ...this.places.keys()];
  }

  /** After a break of the network the next one who asks begins anew. */
  picture(file: string): Promise<Uint8Array> {
    const { from, to } = this.places.get(file)!;
    if (this.stream.isBroken) this.stream = new Stream(this.size, this.bring);
    return this.stream.part(from, to);
  }
}

/** A file that is read while it still comes, so that its first parts don't wait for the last. */
class Stream {
  isBroken = false;
  private error: unknown;
  private length = 0;
  private readonly bytes: Uint8Array;
  private readonly waiting: (() => void)[] = [];

  constructor(size: number, bring: (take: (part: Uint8Array) => void) => Promise<void>) {
    this.bytes = new Uint8Array(size);
    const take = (part: Uint8Array) => {
      this.bytes.set(part, this.length);
      this.length += part.length;
      this.wake();
    };
    const fail = (error: unknown) => {
      this.isBroken = true;
      this.error = error;
      this.wake();
    };
    bring(take).then(() => this.length < size && fail(new Error('A pack of pictures ends too early')), fail);
  }

  async part(from: number, to: number): Promise<Uint8Array> {
    while (this.length < to) {
      if (this.isBroken) throw this.error;
      await new Promise<void>(resolve => this.waiting.push(resolve));
    }
    return this.bytes.subarray(from, to);
  }

  private wake(): void {
    for (const go of this.waiting.splice(0)) go();
  }
}
