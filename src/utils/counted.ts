/** "1 livre", "3 livres transférés": French plurals start at two. */
export const counted = (count: number, words: string): string =>
  `${count} ${count > 1 ? words.replace(/\S+/g, '$&s') : words}`;
