import { clock, type Node, Skeleton, type Timer } from '../../../../engine/index.ts';
import { eachName, skeletonOf } from '../names.ts';
import type { At, PlanLevel, Rubbing, Values } from '../Plan.ts';
import { now, set } from './Beats.ts';

/** Seconds without a move after which the finger rests. */
const REST = 0.15;

/** One rub: what it drives has come as far as the finger went, and waits there while the finger rests or is away. */
export class Rub {
  private way = 0;
  private readonly changes: { node: Node; from: Values; to: Values }[];
  private readonly tools: Skeleton[];
  private stopHum?: () => void;
  private resting?: Timer;

  constructor(
    private readonly level: PlanLevel,
    private readonly rubbing: Rubbing,
    at: At,
  ) {
    const clips = [rubbing.loop ?? []].flat();
    this.changes = Object.entries(rubbing.to ?? {}).flatMap(([names, to]) =>
      eachName(names).map(name => {
        const node = level.nodeOf(name, at);
        if (!node.active) Object.assign(node, { active: true, opacity: 0 });
        return { node, from: now(node, to), to };
      }),
    );
    this.tools = clips.map(clip => level.nodeOf(skeletonOf(clip), at).need(Skeleton));
    void level.play([{ loop: clips }], at);
  }

  /** The finger went on by so much. Answers whether that was all of it. */
  go(units: number): boolean {
    const { way = 1500, hum } = this.rubbing;
    this.way += units;
    const part = Math.min(1, this.way / way);
    for (const { node, from, to } of this.changes) set(node, between(from, to, part));
    for (const tool of this.tools) tool.timeScale = 1;
    if (hum) this.stopHum ??= this.level.hum(hum);
    this.resting?.cancel();
    if (part < 1) this.resting = clock.after(REST, () => this.rest());
    else this.end();
    return part === 1;
  }

  private rest(): void {
    for (const tool of this.tools) tool.timeScale = 0;
    this.stopHum?.();
    this.stopHum = undefined;
  }

  private end(): void {
    this.rest();
    for (const tool of this.tools) Object.assign(tool, { timeScale: 1 }).node.active = false;
  }
}

const between = (from: Values, to: Values, part: number): Values =>
  Object.fromEntries(Object.entries(from).map(([key, start]) => [key, start + (to[key as keyof Values]! - start) * part]));
