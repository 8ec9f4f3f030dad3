/** The texts of the game are written in Chinese and serve as the keys of their translations. */
class Language {
  /** "tw" is traditional Chinese. Any but "zh" takes hint pictures from another folder. */
  code: 'zh' | 'tw' | 'en' = 'zh';
  /** For "en" English by Chinese text, for "tw" traditional characters by simplified ones. */
  table: Record<string, string> = {};

  /** The text in the player's language; what has no translation stays as it is. */
  t(text: string): string {
    if (this.code === 'tw') return [...text].map(character => this.table[character] ?? character).join('');
    return this.table[text] ?? text;
  }
}

export const language = new Language();
