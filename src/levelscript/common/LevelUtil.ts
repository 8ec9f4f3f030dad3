import { machine, Node, Skeleton } from '../../engine/index.ts';
import { deepCopy, fisherYatesShuffle } from './lists.ts';
import { levelTools } from './promised/levelTools.ts';

/** What many level scripts need. */
export const LevelUtil = {
  ...levelTools,

  /** Calls back when the animation ends, and with `loop` at the end of every round. */
  playSpineCallBack(target: Node | Skeleton | null, animation: string, loop = false, callback?: () => void): void {
    const skeleton = target instanceof Node ? target.get(Skeleton) : target;
    skeleton?.onComplete(name => {
      if (name === animation) callback?.();
    });
    skeleton?.play(animation, loop);
  },
  /** Shows the child with that index and hides all others. */
  setChildrenActive(parent: Node | null, index: number | string): void {
    parent?.children.forEach((child, i) => {
      child.active = i === Number(index);
    });
  },
  /** `max` itself never comes; `getRandomInt` of `LevelUtils` has it too. */
  getRandomInt: (min = 0, max = 1): number => Math.floor(machine.random() * (max - min) + min),
  getRandomItem: <T>(list: readonly T[]): T => list[Math.floor(machine.random() * list.length)],
  fisherYatesShuffle,
  deepCopy,
};
