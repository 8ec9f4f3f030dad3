/** How a level tells the game on the global event target what becomes of a play. With `GameEvent` the only names that game and level scripts share. */
export const LevelEvent = {
  /** From every level just before `levelWinEvent`, and from some with their last step. */
  game_success1: 'game_success1',
  /** From every level when its closing is over: the play is won. */
  levelWinEvent: 'levelWinEvent',
  /** From a level that is lost by its own rules, after its cross. */
  levelErrorEvent: 'levelErrorEvent',
  /** From the game's clock at zero, with 1: more time is offered. Without a value the play is lost at once. */
  onRestartBtn: 'onRestartBtn',
  /** From `ZcTipHelper` whenever a step is done, with `{ tips, green }`: its text, which the game need not sell any more, and its circle, if it has one. */
  zc_tips_delete: 'zc_tips_delete',
  /** From the loader, with one or two addresses that couldn't be loaded after all tries. */
  levelDownloadFail: 'levelDownloadFail',
  /** From `levelReviveHelper`: a failure passed on, with two values of its sender's choice. */
  levelFailRelay: 'levelFailRelay',
} as const;

/** How levels announce their end, each by the name that others know. The game needs none of them: its clock stands once a level `isRight`. */
export type EndEvent =
  'game_success1' | 'levelEndEvent' | 'finishEvent' | 'levelFinishEvent' | 'levelFinishingEvent' | 'levelFinishAnnounce';

/** How the game tells the level on the screen to stand still, as while a popup covers it, and to go on. */
export const GameEvent = {
  QERM_PAUSE_GAME: 'qerm_pauseGame',
  QERM_RESUME_GAME: 'qerm_resumeGame',
} as const;
