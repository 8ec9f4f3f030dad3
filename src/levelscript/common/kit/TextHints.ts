import type { Node } from '../../../engine/index.ts';
import { ZcTipHelper } from '../ZcTipHelper.ts';
import type { Plan, PlanMove, PlanScene } from './Plan.ts';

/** The texts that a plan gives with its moves. The hint button offers the first one whose step isn't done. */
export class TextHints {
  private readonly moves: PlanMove[];
  private helper?: ZcTipHelper;

  constructor({ scenes }: Plan) {
    this.moves = scenes.flatMap(scene => scene.moves ?? []).filter(move => move.tip);
  }

  /** At a level's root, with the start of the play. */
  start(root: Node): void {
    if (!this.moves.length) return;
    this.helper = root.add(ZcTipHelper);
    this.helper.initWordTip(this.moves.map((move, i) => ({ id: String(i), tips: move.tip! })));
  }

  /** These moves are made, or not wanted any more. */
  drop(moves: readonly PlanMove[]): void {
    for (const move of moves) this.helper?.delete(this.moves.indexOf(move));
  }

  /** The first texts, one a line; all without a count. */
  next(count = this.moves.length): string | null {
    return this.helper?.show(count) ?? null;
  }

  /** Whether the first text is about this scene. A scene without texts is followed by those of the next one. */
  isAbout({ moves = [] }: PlanScene): boolean {
    return moves.includes(this.moves[Number(this.helper?.getID())]);
  }
}
