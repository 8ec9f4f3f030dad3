import {
  clock,
  events,
  type Insets,
  Mask,
  machine,
  type Node,
  Skeleton,
  Sprite,
  type SpriteFrame,
  Streak,
  type Texture,
  Unreachable,
} from '../../engine/index.ts';
import { _addAssetsDef, _reduceAssetsDef, cachedAsset, type LevelAsset, obtain, releaseArtInTurn, releaseLate } from './assetCache.ts';
import { type AssetSpec, PLIST_EXT, pictureSpec, skeletonSpec } from './assetSpec.ts';
import { _downloadSkeleton, _downloadSpriteAtlas, _downloadSpriteFrame, type LoadedAtlas, type LoadedSkeleton } from './downloads.ts';
import { LEVEL_EVENT } from './LevelConstant.ts';
import { below } from './labels.ts';
import type { ZezuzLevelBase } from './ZezuzLevelBase.ts';

/** Downloads of one level at the same time. */
const LIMIT = 20;
/** Seconds after which a level goes on without an asset that its first scene doesn't show. It appears when it comes. */
const PATIENCE = 8;
/** Seconds until an asset is asked for again that all tries of a download haven't brought. */
const PAUSE = 3;

type Renderer = Sprite | Skeleton | Mask | Streak;

/** One address, and all nodes that show it. */
interface Wanted {
  address: string;
  load(): Promise<LevelAsset>;
  /** 1: loaded before all others; 2: before the ordinary ones, which have 99. */
  priority: number;
  uses: { renderer: Renderer; spec: AssetSpec }[];
}

/** Loads the art that a level's node names ask for into their empty renderers, and tells the level when it can begin. */
export class LevelAssets {
  /** Assets that have come or were given up. */
  finished = 0;
  total = 0;
  /** Addresses on which the level holds a reference. */
  private readonly held: string[] = [];
  private queue: Wanted[] = [];
  private flying = 0;
  private importantLeft = 0;
  /** Nothing is marked as important, so the first scene may show anything. */
  private isWhole = false;
  /** Mode 2 shows nothing before all of it has come. */
  _assetAssignMode = 1;
  private readonly shownLater: (() => void)[] = [];

  constructor(private readonly level: ZezuzLevelBase) {}

  /** Reads the names of the nodes below `game`. What is in memory already is shown at once. */
  load(game: Node | null): void {
    const wanted = game ? collect(game, this.level.assetFolder) : [];
    wanted.sort((a, b) => a.priority - b.priority);
    this.total = wanted.length;
    this.importantLeft = wanted.filter(isImportant).length;
    this.isWhole = !this.importantLeft && this.isAwaited;
    this.hold(wanted.map(w => w.address));
    releaseArtInTurn();
    if (!this.total) this.level.onLevelAssetsLoaded('');
    if (!this.isAwaited) this.announceAll();
    for (const each of wanted) {
      const asset = cachedAsset(each.address);
      if (!asset) this.queue.push(each);
      else {
        this.assign(asset, each);
        this.finish(each);
      }
    }
    this.fill();
  }

  /** The marks' pictures are common to all levels. Nobody waits for them. */
  loadMark(mark: Node | null): void {
    const renderer = mark?.get(Sprite);
    if (!mark || !renderer) return;
    const spec = pictureSpec(`c.${mark.name}`, '');
    this.hold([spec.address]);
    void this.bring({ ...assetOf(renderer, spec), priority: 99, uses: [{ renderer, spec }] });
  }

  private hold(addresses: string[]): void {
    _addAssetsDef(addresses);
    this.held.push(...addresses);
  }

  letGo(): void {
    _reduceAssetsDef(this.held.splice(0));
    this.queue = [];
  }

  /** Otherwise the level begins at once, with what it has. */
  private get isAwaited(): boolean {
    return this.level.preloadAsset && this.total > 0;
  }

  /** The ordinary ones wait until all important ones are there. */
  private fill(): void {
    while (this.flying < LIMIT && this.queue.length && (isImportant(this.queue[0]) || !this.importantLeft)) {
      void this.fetch(this.queue.shift()!);
    }
  }

  private async fetch(wanted: Wanted): Promise<void> {
    this.flying++;
    const bringing = this.bring(wanted);
    const isNeeded = this.isWhole || isImportant(wanted);
    const isLate = await (isNeeded ? bringing : Promise.race([bringing, machine.wait(PATIENCE).then(() => true)]));
    this.flying--;
    if (!this.level.isValid) return;
    if (isLate) machine.failed(new Error(`${wanted.address} is late: level ${this.level.levelID} goes on without it`));
    this.finish(wanted);
    this.fill();
  }

  /** While the network is lost it goes on asking, as long as the level lives. What isn't there is given up. */
  private async bring(wanted: Wanted): Promise<void> {
    while (this.level.isValid) {
      try {
        const asset = await obtain(wanted.address, wanted.load);
        if (this.level.isValid) this.assign(asset, wanted);
        else releaseLate(wanted.address);
        return;
      } catch (error) {
        machine.failed(error);
        events.emit(LEVEL_EVENT.GAME_ASSET_DOWNDOWN_FAIL);
        if (!(error instanceof Unreachable)) return;
      }
      await machine.wait(PAUSE);
    }
  }

  private assign(asset: LevelAsset, wanted: Wanted): void {
    const { node } = this.level;
    // with the level's first frame, all its scenes lie side by side
    const isDrawnAtOnce = node.scene?.isDrawn && wanted.uses.some(({ renderer }) => isActiveBelow(node, renderer.node));
    if (isDrawnAtOnce) node.scene!.soon.push(...(asset.textures ?? [asset as Texture]));
    const uses = () => [...wanted.uses, ...this.copiesOf(wanted)];
    if (this._assetAssignMode === 2 && this.finished < this.total) this.shownLater.push(() => show(asset, uses()));
    else show(asset, uses());
  }

  /** What was copied from a node that still waited for its picture waits too. */
  private copiesOf({ uses }: Wanted): Wanted['uses'] {
    const specs = new Map<unknown, AssetSpec>(uses.map(({ renderer, spec }) => [renderer, spec]));
    return [...this.level.node.all()].flatMap(node => {
      const renderer = emptyRenderer(node);
      const spec = specs.get(renderer?.original);
      return renderer && spec ? [{ renderer, spec }] : [];
    });
  }

  private finish(wanted: Wanted): void {
    const { level } = this;
    this.finished++;
    level.onLevelAssetsLoaded(wanted.address.replace(/^.*\//, '').replace(PLIST_EXT, ''));
    if (isImportant(wanted) && --this.importantLeft === 0) this.announce(() => level.onLevelImportantReady());
    if (this.finished < this.total) return;
    if (this.isAwaited) this.announceAll();
    else this.showAll();
  }

  private showAll(): void {
    for (const show of this.shownLater.splice(0)) show();
  }

  private announceAll(): void {
    const { level } = this;
    this.announce(() => {
      this.showAll();
      level.onLevelAssetsAssigned();
      level.onAssetLoadedAllFinishHandle();
      level.onLevelAllAssetsLoaded();
      level.onLevelAssetsReady();
    });
  }

  /** Never within the level's own load step. */
  private announce(hooks: () => void): void {
    clock.nextFrame(() => {
      if (this.level.isValid) this.level.ready(hooks);
    });
  }
}

const isImportant = (wanted: Wanted) => wanted.priority === 1;

function isActiveBelow(root: Node, node: Node | null): boolean {
  return node === root || Boolean(node?.active && isActiveBelow(root, node.parent));
}

function collect(game: Node, folder: string): Wanted[] {
  const found = new Map<string, Wanted>();
  for (const node of below(game)) {
    const renderer = emptyRenderer(node);
    if (!renderer) continue;
    const spec = renderer instanceof Skeleton ? skeletonSpec(node.name, folder) : pictureSpec(node.name, folder);
    const asset = assetOf(renderer, spec);
    const wanted = found.get(asset.address) ?? { ...asset, priority: 99, uses: [] };
    wanted.priority = Math.min(wanted.priority, spec.priority ?? 99);
    wanted.uses.push({ renderer, spec });
    found.set(asset.address, wanted);
  }
  return [...found.values()];
}

function emptyRenderer(node: Node): Renderer | undefined {
  return node.components.find((c): c is Renderer => {
    if (!c.enabled) return false;
    if (c instanceof Sprite) return !c.frame && !c.picture;
    if (c instanceof Skeleton) return !c.data;
    return (c instanceof Mask && c.shape === 'image' && !c.frame) || (c instanceof Streak && !c.texture);
  });
}

/** Only sprites take a single picture out of an atlas. */
function assetOf(renderer: Renderer, { address, frame }: AssetSpec): Pick<Wanted, 'address' | 'load'> {
  if (renderer instanceof Skeleton) return { address, load: () => _downloadSkeleton(address) };
  if (renderer instanceof Sprite && frame) return { address: address + PLIST_EXT, load: () => _downloadSpriteAtlas(address) };
  return { address, load: () => _downloadSpriteFrame(address) };
}

function show(asset: LevelAsset, uses: Wanted['uses']): void {
  for (const { renderer, spec } of uses) {
    if (!renderer.isValid) continue;
    if (renderer instanceof Skeleton) {
      const { data } = asset as LoadedSkeleton;
      renderer.data = data;
      renderer.skin = spec.skin ?? 'default';
      renderer.animation = spec.animation ?? data.animations[0] ?? '';
    } else if (renderer instanceof Sprite) {
      const frame = spec.frame ? (asset as LoadedAtlas).frames.get(spec.frame) : { texture: asset as Texture };
      renderer.frame = frame ? withInsets(frame, spec.insets) : null;
    } else {
      const texture = asset as Texture;
      Object.assign(renderer.node, { width: texture.width, height: texture.height });
      if (renderer instanceof Streak) renderer.texture = texture;
      else renderer.frame = withInsets({ texture }, spec.insets);
    }
  }
}

/** Left, right, top, bottom; one alone counts for nothing, an empty one stays as it is. */
function withInsets(frame: SpriteFrame, texts: string[] = []): SpriteFrame {
  if (texts.length < 2) return frame;
  const old = frame.insets ?? [0, 0, 0, 0];
  return { ...frame, insets: old.map((inset, i) => (texts[i] ? Number(texts[i]) : inset)) as Insets };
}
