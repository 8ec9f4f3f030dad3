import type { Component, Label, Node } from './engine/index.ts';

/** A level as the game sees it. With `levelEvents.ts` all that game and level scripts know of each other. */
export interface PlayedLevel {
  readonly node: Node;
  /** The nodes of the level by label. */
  readonly dict: Readonly<Record<string, Node>>;

  /** Enough is loaded for play to start. */
  readonly isReady: boolean;
  readonly _loadAssetCount: number;
  readonly _loadAssetTotal: number;
  /** To be called a frame after the level was put on the screen. */
  startPlay(): void;
  /** Frees the art and the sounds of all levels. */
  _releaseAllCache(): void;
  /** Frees the art that no living level shows. */
  releaseArt(): void;

  /** The last step is made, or the losing mistake: the marks and the result follow. */
  readonly isRight: boolean;
  readonly isEnd: boolean;

  /** A countdown of the level's own, which the game switches off: there is one clock for the whole play. */
  useCountDown: boolean;
  /** That of puzzles, which the game switches off in themes. */
  useCoundDown: boolean;
  /** Seconds of a countdown for the result. */
  resultTime?: number;
  lblTime?: Label | Component | null;

  /** The hint block that fits the step that the player is at, from 1. */
  func_getTipsOrder?(): unknown;
  /** The next hint as a text. */
  func_getTips?(): string | null | undefined;
  /** False while that text is about something that comes later. */
  readonly isTipDue?: boolean;
}
