/** An iPhone's keyboard writes apostrophes as ’, titles in the catalogue seldom have it. */
export const straightApostrophes = (text: string): string => text.replace(/’/g, "'");

/** Lower case without accents, for comparing names. */
export const foldText = (text: string): string =>
  straightApostrophes(text)
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '');
