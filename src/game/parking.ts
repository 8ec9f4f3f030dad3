import { machine, Scene } from '../engine/index.ts';
import type { PlayedLevel } from '../playedLevel.ts';

/** Loads a level and puts it out of sight, directly under the scene's root. */
export type LevelMaker = (scene: Scene, id: number) => Promise<PlayedLevel>;

/** Levels on their way to the screen and off it. One waits out of sight while the player looks at something else. */
class Parking {
  /** Brought by the start file, since only the level scripts know how. */
  make: LevelMaker = async () => {
    throw new Error('The level scripts are missing: start the game with them');
  };
  private parked: { id: number; level: Promise<PlayedLevel | null> } | null = null;
  private readonly alive = new Set<PlayedLevel>();

  /** Loads a level ahead; the one that waits makes room. Answers null when it can't be loaded. */
  preload(id: number): Promise<PlayedLevel | null> {
    if (this.parked?.id === id) return this.parked.level;
    this.clear();
    const mine = { id, level: this.load(id) };
    this.parked = mine;
    void mine.level.then(level => {
      // so that the next one who asks tries again
      if (!level && this.parked === mine) this.parked = null;
    });
    return mine.level;
  }

  /** The level for a play. Whoever takes it drops it in the end. */
  async take(id: number): Promise<PlayedLevel | null> {
    const loading = this.preload(id);
    this.parked = null;
    return loading;
  }

  /** Ends a level, also one that still loads. Art that the next one doesn't show goes too; sounds go when no next one is on its way. */
  drop(level: PlayedLevel): void {
    this.alive.delete(level);
    if (!this.alive.size && !this.parked) level._releaseAllCache();
    else void Promise.resolve(this.parked?.level).then(() => level.releaseArt());
    if (globalThis.levelNode === level.node) globalThis.levelNode = globalThis.levelPrefab = undefined;
    level.node.destroy();
  }

  clear(): void {
    const { parked } = this;
    this.parked = null;
    void parked?.level.then(level => level && this.drop(level));
  }

  private async load(id: number): Promise<PlayedLevel | null> {
    for (let tries = 0; tries < 2; tries++) {
      try {
        const level = await this.make(Scene.current, id);
        this.alive.add(level);
        return level;
      } catch (error) {
        machine.failed(error);
      }
    }
    return null;
  }
}

export const parking = new Parking();
