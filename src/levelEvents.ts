/** How a level tells its host on the global event target what becomes of a play. The only names that framework and level scripts share. */
export const LevelEvent = {
  /** The last step is accepted and the closing begins: the host's clock stands. */
  levelEndEvent: 'levelEndEvent',
  levelWinEvent: 'levelWinEvent',
  levelErrorEvent: 'levelErrorEvent',
  /** With one or two addresses that couldn't be loaded after all tries. */
  levelDownloadFail: 'levelDownloadFail',
  /** A failure passed on by `levelReviveHelper`, with two values of its sender's choice. */
  levelFailRelay: 'levelFailRelay',
} as const;
