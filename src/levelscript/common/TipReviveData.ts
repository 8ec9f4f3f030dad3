import { Component, type Node, type Point, registerComponent, Skeleton, stopTweens } from '../../engine/index.ts';
import { type Tip, ZcTipHelper } from './ZcTipHelper.ts';
import type { ZezuzLevelBase } from './ZezuzLevelBase.ts';

interface NodeInfo {
  node: Node;
  parent: Node;
  active: boolean;
  opacity: number;
  position: Point;
  slotList: [slot: string, alpha: number][];
}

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
  private nodeInfo: NodeInfo[] = [];

  init(level: ScoredLevel): void {
    this.levelTS = level;
  }

  /** To be called while no piece is in the player's hand. */
  record(): void {
    if (this.isRecord) return;
    const { data, delete_ids } = this.node.need(ZcTipHelper),
      [, ...nodes] = this.levelTS.dict.game.all();
    this.isRecord = true;
    this.score = this.levelTS.curScore;
    this.config = data;
    this.delete_ids = [...delete_ids];
    this.nodeInfo = nodes.map(node => ({
      node,
      parent: node.parent!,
      active: node.active,
      opacity: node.opacity,
      position: node.position,
      slotList: node.get(Skeleton)?.slotAlphas ?? [],
    }));
  }

  revive(): void {
    if (!this.isRecord) return;
    const helper = this.node.need(ZcTipHelper);
    this.levelTS.curScore = this.score;
    helper.isFailTips = false;
    helper.initWordTip(this.config);
    for (const id of this.delete_ids) helper.delete(id);
    for (const { node, parent, slotList, ...look } of this.nodeInfo) {
      if (!node.isValid) continue;
      stopTweens(node);
      // one after the other, which gives them their old order
      parent.addChild(node);
      Object.assign(node, look);
      for (const [slot, alpha] of slotList) node.need(Skeleton).setSlotAlpha(slot, alpha);
    }
  }

  clear(): void {
    this.isRecord = false;
    this.nodeInfo = [];
  }
}
registerComponent('TipReviveData', TipReviveData);
