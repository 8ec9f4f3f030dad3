import { machine } from '../machine.ts';
import type { NodeData } from '../NodeData.ts';
import type { Sound } from '../sound.ts';
import type { SpriteFrame, Texture } from './Texture.ts';

/** A folder of the game's own files, served under "bundle/" and its name. Paths are without extension. */
export class Bundle {
  /** The address that it lies at, with its trailing "/"; empty: beside the game. */
  root = '';
  private readonly loads = new Map<string, Promise<unknown>>();

  constructor(readonly name: string) {}

  json<T = unknown>(path: string): Promise<T> {
    return this.once(path + '.json', async address => {
      const text = await machine.files.text(address);
      try {
        return JSON.parse(text) as T;
      } catch (error) {
        throw new Error(`${address} is no JSON: ${error}`);
      }
    });
  }

  /** The prefab with the JSON assets that its components name put in their place. */
  async prefab(path: string): Promise<NodeData> {
    return this.once(path + '.json#prefab', async () => this.withJson(await this.json<NodeData>(path)));
  }

  picture(path: string): Promise<SpriteFrame> {
    return this.once(path + '.png', async address => ({ texture: await machine.files.image(address) }));
  }

  sound(path: string): Promise<Sound> {
    return this.once(path + '.mp3', address => machine.files.sound(address));
  }

  /** Frees the pictures and forgets every file. */
  release(): void {
    for (const load of this.loads.values()) load.then(asset => (asset as { texture?: Texture }).texture?.release()).catch(() => {});
    this.loads.clear();
  }

  /** Callers that ask at the same time share one download; a failed one is tried again by the next caller. */
  private once<T>(path: string, load: (address: string) => Promise<T>): Promise<T> {
    const known = this.loads.get(path) as Promise<T> | undefined;
    if (known) return known;
    const loading = load(`${this.root}bundle/${this.name}/${path}`);
    this.loads.set(path, loading);
    loading.catch(() => this.loads.delete(path));
    return loading;
  }

  private async withJson(node: NodeData): Promise<NodeData> {
    const components = node.components?.map(async component => {
      const values = await Promise.all(
        Object.entries(component).map(async ([key, value]) => {
          const path = (value as { json?: unknown } | null)?.json;
          return [key, typeof path === 'string' ? await this.json(path) : value] as const;
        }),
      );
      return { ...component, ...Object.fromEntries(values) };
    });
    return {
      ...node,
      ...(components && { components: await Promise.all(components) }),
      ...(node.children && { children: await Promise.all(node.children.map(child => this.withJson(child))) }),
    };
  }
}

const bundles = new Map<string, Bundle>();

export function bundle(name: string): Bundle {
  const known = bundles.get(name) ?? new Bundle(name);
  bundles.set(name, known);
  return known;
}
