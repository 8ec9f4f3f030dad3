import type { Node } from '../../src/engine/index.ts';
import type { Plan } from '../../src/levelscript/common/kit/Plan.ts';
import { StepLevel } from '../../src/levelscript/common/kit/StepLevel.ts';
import type { Stage } from '../engine/stage.ts';
import { quiet } from './kitStage.ts';

/** Starts a level of a plan and a few nodes. */
export function tinyLevel(stage: Stage, plan: Plan, ...nodes: Partial<Node>[]) {
  class Tiny extends StepLevel {
    override readonly plan = plan;
  }
  quiet();
  const root = stage.put({}, stage.put({ name: 'content' }));
  const scenes = stage.put({ name: 'scenes' }, stage.put({ name: 'game' }, root));
  // places only, side by side
  for (const i of plan.scenes.keys()) stage.put({ name: `scene${i + 1}`, x: 750 * i, width: 0, height: 0 }, scenes);
  for (const node of nodes) stage.put(node, scenes);
  const level = root.add(Tiny);
  /** Promises are kept between its frames. */
  const play = async (seconds: number) => {
    for (let i = 0; i < seconds * 60; i++) {
      stage.run(1 / 60);
      await new Promise(setImmediate);
    }
  };
  return { level, play, dict: level.dict };
}
