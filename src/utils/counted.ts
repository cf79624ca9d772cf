/** "1 livre", "3 livres transférés": from two on, each word takes its "s". */
export const counted = (count: number, words: string): string =>
  `${count} ${count > 1 ? words.replace(/\S+/g, '$&s') : words}`;
