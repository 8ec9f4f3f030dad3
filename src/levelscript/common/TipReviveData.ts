import { Component, registerComponent } from '../../engine/index.ts';
import { Snapshot } from './Snapshot.ts';
import { type Tip, ZcTipHelper } from './ZcTipHelper.ts';
import type { ZezuzLevelBase } from './ZezuzLevelBase.ts';

/** A level with a score and text hints. */
type ScoredLevel = ZezuzLevelBase & { curScore: number };

/** At a level's root: a moment of the play to which the player can come back, with its score, its hints and the look of every node. */
export class TipReviveData extends Component {
  /** It holds such a moment; until it is cleared no later one takes its place. */
  isRecord = false;
  private levelTS!: ScoredLevel;
  private score = 0;
  private config: Tip[] = [];
  private delete_ids: string[] = [];
  private nodes: Snapshot | null = null;

  init(level: ScoredLevel): void {
    this.levelTS = level;
  }

  /** To be called while no piece is in the player's hand. */
  record(): void {
    if (this.isRecord) return;
    const { data, delete_ids } = this.node.need(ZcTipHelper);
    this.isRecord = true;
    this.score = this.levelTS.curScore;
    this.config = data;
    this.delete_ids = [...delete_ids];
    this.nodes = new Snapshot(this.levelTS.dict.game);
  }

  revive(): void {
    if (!this.isRecord) return;
    const helper = this.node.need(ZcTipHelper);
    this.levelTS.curScore = this.score;
    helper.isFailTips = false;
    helper.initWordTip(this.config);
    for (const id of this.delete_ids) helper.delete(id);
    this.nodes?.restore();
  }

  clear(): void {
    this.isRecord = false;
    this.nodes = null;
  }
}
registerComponent('TipReviveData', TipReviveData);
