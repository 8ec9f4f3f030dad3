/** How a level tells the game on the global event target what becomes of a play. With `GameEvent` the only names that game and level scripts share. */
export const LevelEvent = {
  /** The last step is accepted and the closing begins: the game's clock stands. */
  levelEndEvent: 'levelEndEvent',
  levelWinEvent: 'levelWinEvent',
  levelErrorEvent: 'levelErrorEvent',
  /** With one or two addresses that couldn't be loaded after all tries. */
  levelDownloadFail: 'levelDownloadFail',
  /** A failure passed on by `levelReviveHelper`, with two values of its sender's choice. */
  levelFailRelay: 'levelFailRelay',
} as const;

/** How the game tells the level on the screen to stand still, as while a popup covers it, and to go on. */
export const GameEvent = {
  QERM_PAUSE_GAME: 'qerm_pauseGame',
  QERM_RESUME_GAME: 'qerm_resumeGame',
} as const;
