/** The play below a popup. */
export interface PlayData {
  levelID: number;
  /** Counted from 1. */
  levelOrder: number;
  /** 0: the main line. */
  levelTheme: number;
}

/** How reports name it. */
export const playFields = ({ levelID, levelOrder, levelTheme }: PlayData) => ({ devid: levelID, lv: levelOrder, model: levelTheme });
