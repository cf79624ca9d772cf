/** Without accents and capitals, as searches compare texts. */
export const folded = (text: string) =>
  text
    .normalize('NFD')
    .replace(/\p{Diacritic}/gu, '')
    .toLowerCase();

export const wordsOf = (text: string) => folded(text).match(/[\p{L}\p{N}]+/gu) ?? [];
