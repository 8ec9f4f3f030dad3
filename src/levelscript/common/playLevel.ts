import { bundle, clock, events, instantiate, machine, Node, type Scene } from '../../engine/index.ts';
import { levels } from '../levels.ts';
import { PACK_ROOT } from './assetSpec.ts';
import { domain, isPacked, LevelEvent } from './LevelConstant.ts';
import { ZezuzLevelBase } from './ZezuzLevelBase.ts';
// what tip sheets are made of
import './ZezuzLevelTips.ts';

export type Outcome = 'won' | 'lost';

export interface Play {
  level: ZezuzLevelBase;
  /** Nothing while it goes on. */
  outcome?: Outcome;
  /** Ends the play and frees what it held. */
  leave(): void;
}

/** This one takes the measure of its place while it loads. */
const AT_HOME = 32613;

/** Loads a level out of sight, while the player still looks at the screen before it. */
export async function preloadLevel(scene: Scene, id: number): Promise<ZezuzLevelBase> {
  const script = levels[id];
  if (!script) throw new Error(`There is no level ${id}: its script is missing in levels.ts`);
  const [prefab] = await Promise.all([
    bundle('level').prefab(`vorel_pav/prefab/level/vorel_pav_level-${id}`),
    script.load(),
    isPacked && machine.files.pack?.(`${domain}${PACK_ROOT}${id}`),
  ]);
  const node = instantiate(prefab);
  node.x = id === AT_HOME ? 0 : 3000;
  globalThis.levelPrefab = prefab;
  globalThis.levelNode = node;
  scene.root.addChild(node);
  return node.need(ZezuzLevelBase);
}

/** Plays one level by itself, without the game around it: for the page of level makers and for tests. Answers when it can be touched. */
export async function playLevel(scene: Scene, id: number): Promise<Play> {
  const level = await preloadLevel(scene, id);
  const owner = {};
  const play: Play = {
    level,
    leave() {
      events.offOwner(owner);
      level._releaseAllCache();
      level.node.destroy();
    },
  };
  const end = (outcome: Outcome) => () => {
    play.outcome ??= outcome;
  };
  events.on(LevelEvent.levelWinEvent, end('won'), owner);
  events.on(LevelEvent.levelErrorEvent, end('lost'), owner);

  await until(() => level.isReady);
  const content = scene.root.child('content') ?? new Node('content');
  scene.root.addChild(content);
  level.node.x = 0;
  content.addChild(level.node);
  level.node.active = true;
  await until(() => level.isStarted);
  level.startPlay();
  return play;
}

/** Looks once a frame. */
function until(isTrue: () => boolean): Promise<void> {
  return new Promise(resolve => {
    const timer = clock.every(0, () => {
      if (!isTrue()) return;
      timer.cancel();
      resolve();
    });
  });
}
