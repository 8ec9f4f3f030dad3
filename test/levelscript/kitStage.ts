import { machine, type Node, SilentPlayer } from '../../src/engine/index.ts';
import type { Plan, PlanScene } from '../../src/levelscript/common/kit/Plan.ts';
import { StepLevel } from '../../src/levelscript/common/kit/StepLevel.ts';
import type { Stage } from '../engine/stage.ts';

/** Opens a level of one scene, with boxes of 100 units at these places. */
export async function openKit(stage: Stage, places: Record<string, [x: number, y: number]>, scene: PlanScene) {
  class Kitchen extends StepLevel {
    override readonly plan: Plan = { scenes: [{ tick: false, ...scene }] };
  }
  quiet();
  const root = stage.put({}, stage.put({ name: 'content' }));
  const panel = stage.put({ name: 'scene1' }, stage.put({ name: 'game' }, root));
  const nodes: Record<string, Node> = {};
  for (const [name, [x, y]] of Object.entries(places)) nodes[name] = stage.put({ name, x, y }, panel);
  // the panel of the next moves has its usual size
  if (nodes.next) Object.assign(nodes.next, { width: 0, height: 0 });
  const level = root.add(Kitchen);
  await pass(stage, 0.1);
  return { level, nodes };
}

/** Sounds that are there, and that nobody hears. */
export function quiet(): void {
  Object.assign(machine, { sound: new SilentPlayer(), files: { sound: async () => ({ duration: 1, release() {} }) } });
}

/** Lets time pass, with all promises that it keeps. */
export async function pass(stage: Stage, seconds: number): Promise<void> {
  for (let i = 0; i < seconds * 60; i++) {
    stage.run(1 / 60);
    await new Promise(setImmediate);
  }
}
