export type LanguageCode = 'zh' | 'tw' | 'en';

/** The texts of the game are written in Chinese and serve as the keys of their translations. */
class Language {
  /** The player's language. Any but "zh" takes hint pictures from another folder. */
  code: LanguageCode = 'zh';
  /** English by Chinese text, and traditional characters by simplified ones. */
  words: Record<string, string> = {};
  characters: Record<string, string> = {};

  /** The text in the player's language; as it is where there is no translation. */
  t(text: string): string {
    if (this.code === 'en') return this.words[text] ?? text;
    if (this.code === 'tw') return [...text].map(character => this.characters[character] ?? character).join('');
    return text;
  }
}

export const language = new Language();
