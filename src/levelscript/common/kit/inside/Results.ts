import type { Node } from '../../../../engine/index.ts';
import type { Fact } from '../Ledger.ts';
import { eachName, holderOf } from '../names.ts';
import type { At, Beat, Name, Names } from '../Plan.ts';
import type { Stage } from './Stage.ts';

/** Nodes that something changes, with all that lies in them; 'all' where plain code may change any. */
export type Uses = ReadonlySet<Node> | 'all';

/** What beats say of other things than nodes, and the side track that nobody waits for. */
const OTHER = new Set(['sound', 'hum', 'lock', 'unlock', 'done', 'reopen', 'hint', 'for', 'wait', 'meanwhile']);

export function usesOf(stage: Stage, beats: Beat[], at?: At, names: Names[] = []): Uses {
  if (beats.some(beat => beat.run)) return 'all';
  const words = beats.flatMap(beat => Object.entries(beat).flatMap(([word, value]) => (OTHER.has(word) ? [] : namesIn(value))));
  const nodes = [...names, ...words].flatMap(eachName).map(name => stage.findNode(holderOf(name.split(/[,:]/)[0]), at));
  return new Set(nodes.filter(node => node !== undefined));
}

/** Names stand alone, in lists, as keys, and as what a key goes to. */
function namesIn(value: unknown): string[] {
  if (typeof value === 'string') return [value];
  if (Array.isArray(value)) return value.flatMap(namesIn);
  if (typeof value !== 'object' || !value) return [];
  return Object.entries(value).flatMap(([name, goal]) => [name, ...(typeof goal === 'string' || Array.isArray(goal) ? namesIn(goal) : [])]);
}

interface Result {
  uses: Uses;
  /** What is different when a move's result is over. */
  outcome?: Fact[];
  /** Boxes that lie where it happens, such as the bowl that is filled. */
  there: readonly Name[];
}

/** The results that play. Each holds up only what needs the same nodes. */
export class Results {
  private readonly playing = new Set<Result>();

  /** The returned function ends it. */
  begin(uses: Uses, outcome?: Fact[], there: readonly Name[] = []): () => void {
    const result = { uses, outcome, there };
    this.playing.add(result);
    return () => this.playing.delete(result);
  }

  /** Of moves whose result still plays, in their order. */
  get outcomes(): Fact[][] {
    return [...this.playing].flatMap(({ outcome }) => (outcome ? [outcome] : []));
  }

  /** A step was reopened in the midst of a result, which doesn't do that again in its end. */
  reopened(step: number): void {
    for (const result of this.playing) result.outcome = result.outcome?.filter(fact => !('reopen' in fact && fact.reopen === step));
  }

  /** Whether something is done to this box now. */
  workOn(box: Name): boolean {
    return [...this.playing].some(({ there }) => there.includes(box));
  }

  /** Whether something must wait for one of them. */
  holdUp(uses: Uses): boolean {
    return [...this.playing].some(result => meet(result.uses, uses));
  }
}

function meet(a: Uses, b: Uses): boolean {
  if (a === 'all') return b === 'all' || b.size > 0;
  if (b === 'all') return a.size > 0;
  return reaches(a, b) || reaches(b, a);
}

/** Whether one of these nodes is one of those, or lies in one. */
function reaches(nodes: ReadonlySet<Node>, others: ReadonlySet<Node>): boolean {
  for (const node of nodes) for (let up: Node | null = node; up; up = up.parent) if (others.has(up)) return true;
  return false;
}
