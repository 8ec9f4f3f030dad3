import {
  Component,
  ease,
  events,
  guarded,
  Node,
  type Point,
  registerComponent,
  stopTweens,
  type Tween,
  tween,
} from '../../engine/index.ts';
import type { PlayedLevel } from '../../playedLevel.ts';
import { releaseSounds, releaseSoundsInTurn, releaseUnheldArt } from './assetCache.ts';
import { levelSoundAddress } from './assetSpec.ts';
import { LevelAssets } from './LevelAssets.ts';
import { AUDIO_URL, domain, LevelEvent } from './LevelConstant.ts';
import { LevelSounds } from './LevelSounds.ts';
import { indexLabels } from './labels.ts';

/** The child of a level that lies over its marks. Its nodes are found by label too. */
const FRONT = 'front';

/** Where a mark appears: on a node, or at a touch or another point of world space. */
export type MarkTarget = Node | Point;

/**
 * The component at the root of every level. It finds the level's nodes, loads their art, calls the level's hooks, and tells the
 * game how the play ends.
 *
 * The hooks come in this order: `onLevelInitial`, `onLevelLoad`, `onLevelEnable`, `onLevelStart`; `onLevelImportantReady` when
 * the important assets are there; `onLevelAssetsAssigned`, `onAssetLoadedAllFinishHandle`, `onLevelAllAssetsLoaded` and
 * `onLevelAssetsReady` when all are; at the end `onLevelDisable` and `onLevelDestroy`.
 *
 * A level directly under the scene's root "Canvas" is parked: it loads its assets but is switched off, silent, and its ready
 * hooks wait. The game moves it elsewhere, switches it on, and calls `startPlay` a frame later.
 */
export class ZezuzLevelBase extends Component implements PlayedLevel {
  static override readonly order: number = -1;
  static override readonly properties: readonly string[] = ['levelID', 'levelJSON', 'folder', 'preloadAsset', 'soundNames'];

  levelID = -1;
  /** Records of levels, by level id. */
  levelJSON: Record<string, unknown> | null = null;
  /** Where the level's own art and sounds lie; without one it is called as the level. */
  folder = '';
  /** Off: the level begins with the art that it has, and the rest appears as it comes. */
  preloadAsset = true;
  /** Of its own sounds, to be loaded ahead. */
  soundNames: readonly string[] = [];

  /** The nodes of the level by label. */
  readonly dict: Record<string, Node> = {};
  /** The wrong and the right mark. */
  cwNode: Node | null = null;
  dgNode: Node | null = null;
  /** How the play ends, from the last step or the losing mistake on; the marks and the result follow. */
  verdict?: 'right' | 'wrong';
  /** Whether a countdown of the level's own runs; hosts with a clock for the whole play switch both off. */
  useCountDown = true;
  useCoundDown = true;
  /** Enough is loaded for play to start. */
  isReady = false;

  private readonly levelAssets = new LevelAssets(this);
  private readonly levelSounds = new LevelSounds(this);
  private readonly waiting: (() => void)[] = [];
  private readonly busyTokens = new Set<object>();
  private makingStep = 1;

  onLevelInitial(): void {}
  onLevelLoad(): void {}
  onLevelEnable(): void {}
  onLevelStart(): void {}
  onLevelUpdate(_dt: number): void {}
  onLevelLateUpdate(_dt: number): void {}
  /** One asset has come or was given up; its address from the last "/" on. */
  onLevelAssetsLoaded(_file: string): void {}
  onLevelImportantReady(): void {}
  onLevelAssetsAssigned(): void {}
  onAssetLoadedAllFinishHandle(): void {}
  onLevelAllAssetsLoaded(): void {}
  onLevelAssetsReady(): void {}
  /** Never called. */
  onLevelReadyOnEditor(): void {}
  onLevelDisable(): void {}
  onLevelDestroy(): void {}

  override onLoad(): void {
    this.onLevelInitial();
    releaseSoundsInTurn(this.levelID);
    this.cwNode = this.node.child('cw');
    this.dgNode = this.node.child('dg');
    this.levelAssets.loadMark(this.cwNode);
    this.levelAssets.loadMark(this.dgNode);
    const game = this.node.child('game');
    // reads the assets out of the names that the dictionary then shortens
    this.levelAssets.load(game);
    if (game) {
      for (const layer of [game, this.node.child(FRONT)]) {
        if (!layer) continue;
        this.dict[layer.name] = layer;
        indexLabels(layer, this.dict);
      }
    }
    this.onLevelLoad();
    if (this.isParked) this.node.active = false;
  }
  override onEnable(): void {
    this.onLevelEnable();
  }
  override start(): void {
    this.onLevelStart();
  }
  override update(dt: number): void {
    this.onLevelUpdate(dt);
  }
  override lateUpdate(dt: number): void {
    this.onLevelLateUpdate(dt);
  }
  override onDisable(): void {
    if (!this.isParked) globalThis.level_makingStep = undefined;
    this.onLevelDisable();
  }
  override onDestroy(): void {
    if (globalThis.levelReadyHandle === this.startPlay) globalThis.levelReadyHandle = undefined;
    this.stopLevelAllSound();
    events.offOwner(this.levelSounds);
    this.levelAssets.letGo();
    this.onLevelDestroy();
  }

  /** For the game's hints: the step that the player is at, and the text of the next hint. Levels have the one, the other or both. */
  func_getTipsOrder?(): number;
  func_getTips?(): string | null;

  /** A touch would be ignored for now, since what came of the last one still plays. */
  get isBusy(): boolean {
    return this.busyTokens.size > 0 || this.isEnd;
  }
  /** Closes the input until the returned function runs. */
  busy(): () => void {
    const token = {};
    this.busyTokens.add(token);
    return () => this.busyTokens.delete(token);
  }
  rest(seconds: number): Promise<void> {
    return new Promise(resolve => this.after(seconds, resolve));
  }

  get isRight(): boolean {
    return this.verdict === 'right';
  }
  get isEnd(): boolean {
    return this.verdict === 'wrong';
  }
  /** The first verdict counts. Answers whether it is this one. */
  protected decide(verdict: 'right' | 'wrong'): boolean {
    if (this.verdict) return false;
    this.verdict = verdict;
    return true;
  }

  get isParked(): boolean {
    return this.node.parent?.name === 'Canvas';
  }

  /** Runs it at once, or when play starts, in the order asked for. For all that may be seen or heard, or changes what levels share. */
  whenShown(action: () => void): void {
    if (this.isParked || this.waiting.length) this.waiting.push(action);
    else action();
  }

  /** For the loading of assets: from now on the level can be shown. */
  ready(hooks: () => void): void {
    this.isReady = true;
    // its pictures go first
    if (this._loadAssetCount === this._loadAssetTotal)
      this.levelSounds.prepare(this.soundNames.map(name => levelSoundAddress(name, this.assetFolder)));
    if (this.isParked) globalThis.levelReadyHandle = this.startPlay;
    this.whenShown(hooks);
  }

  /** For whoever has shown the level, a frame later. */
  readonly startPlay = (): void => {
    // another level may wait beside this one
    globalThis.levelReadyHandle = undefined;
    this.node.active = true;
    globalThis.level_makingStep = this.makingStep;
    for (let next = this.waiting[0]; next; next = this.waiting[0]) {
      guarded(next);
      this.waiting.shift();
    }
    // instead of beginning, a level from elsewhere may have just left its own start there
    guarded(() => globalThis.levelReadyHandle?.());
  };

  /** The step whose hint the player needs next, from 1. */
  get level_makingStep(): number {
    return this.makingStep;
  }
  set level_makingStep(step: number) {
    this.makingStep = step;
    if (!this.isParked) globalThis.level_makingStep = step;
  }

  /** The level's own record in its JSON asset, whatever the sign of its id there. */
  record(): unknown {
    return this.levelJSON?.[this.levelID] ?? this.levelJSON?.[-this.levelID];
  }

  /** Wins, unless the play has ended already: a tick that stays, then the end of the play. `delay` is how long a mark is shown, in seconds. */
  async playRight(target?: MarkTarget, delay = 1): Promise<void> {
    if (this.decide('right')) await this.celebrate(target, delay);
  }

  /** What comes of the right verdict. */
  protected async celebrate(target?: MarkTarget, delay = 1): Promise<void> {
    await this.tick(target, delay).start();
    if (this.isValid) this.gameRight();
  }

  /** A tick that means nothing more. */
  async playRightOnce(target?: MarkTarget, delay = 1): Promise<void> {
    await this.tick(target, delay).to(0.3, { scale: 0 }).start();
  }

  /** Loses, unless the play has ended already: what `before` shows, a cross, then the end of the play. */
  async playError(target?: MarkTarget, delay = 1, before?: () => Promise<void>): Promise<void> {
    if (!this.decide('wrong')) return;
    await before?.();
    await this.playErrorOnce(target, delay);
    if (this.isValid) this.gameError();
  }

  /** A cross that means nothing more. */
  async playErrorOnce(target?: MarkTarget, delay = 1): Promise<void> {
    void this.playRemoteSound(AUDIO_URL.ERROR);
    await tween(placed(this.cwNode, target)).to(0.3, { scale: 1 }).delay(delay).to(0.3, { scale: 0 }).start();
  }

  gameRight(): void {
    events.emit(LevelEvent.game_success1);
    events.emit(LevelEvent.levelWinEvent);
  }

  gameError(): void {
    events.emit(LevelEvent.levelErrorEvent);
  }

  playRemoteSound(url: string, loop = false, volume = 1): Promise<number> {
    return this.levelSounds.play(url, loop, volume);
  }
  /** One of the level's own sounds, or with "folder/" one of another level. */
  playLevelSound(name: string, loop = false, volume = 1): Promise<number> {
    return this.playRemoteSound(levelSoundAddress(name, this.assetFolder), loop, volume);
  }
  playClickSound(): Promise<number> {
    return this.playRemoteSound(AUDIO_URL.CLICK);
  }
  stopRemoteSound(url: string): void {
    this.levelSounds.stop(url);
  }
  stopLevelSound(name: string): void {
    this.stopRemoteSound(levelSoundAddress(name, this.assetFolder));
  }
  stopLevelAllSound(): void {
    this.levelSounds.stopAll();
  }
  /** Those that load or play now. */
  get _audioCaches(): readonly { url: string; id?: number }[] {
    return this.levelSounds.list;
  }

  /** The engine has neither physics nor collisions. A level from elsewhere that wants them goes on, and the log tells why nothing falls. */
  setPhysicsEnabled(isOn: boolean, _drawn?: number): void {
    if (isOn) console.warn(`Level ${this.levelID} goes on without physics: the engine has none`);
  }
  setCollisionEnabled(isOn: boolean, _isDrawn?: boolean): void {
    this.setPhysicsEnabled(isOn);
  }

  /** To be called in `onLevelInitial`: 1 shows each asset as soon as it comes, 2 all of them together. */
  setAssetAssignMode(mode = 1): void {
    this.levelAssets._assetAssignMode = mode;
  }
  get assetFolder(): string {
    return this.folder || String(this.levelID);
  }
  getDomain(): string {
    return domain;
  }
  get _loadAssetCount(): number {
    return this.levelAssets.finished;
  }
  get _loadAssetTotal(): number {
    return this.levelAssets.total;
  }

  /** For the game, when it leaves this level, all its assets are in and no other level lives: frees all sounds, and art that nobody needs. */
  _releaseAllCache(): void {
    this.releaseArt();
    releaseSounds();
  }
  releaseArt(): void {
    this.levelAssets.letGo();
    releaseUnheldArt();
  }

  private tick(target: MarkTarget | undefined, delay: number): Tween<Node> {
    return tween(placed(this.dgNode, target))
      .delay(0.3)
      .call(() => void this.playRemoteSound(AUDIO_URL.RIGHT))
      .to(0.3, { scale: 1 }, ease.expoOut)
      .delay(delay);
  }
}
registerComponent('ZezuzLevelBase', ZezuzLevelBase);

/** The mark, ready to grow at its target, or without one where it was last. A level without marks ends all the same. */
function placed(mark: Node | null, target?: MarkTarget): Node {
  if (!mark) return new Node();
  if (target) mark.worldPosition = target instanceof Node ? target.worldPosition : target;
  stopTweens(mark);
  mark.scale = 0;
  mark.active = true;
  return mark;
}
