/** Lower case without accents, for comparing names. An iPhone's keyboard writes apostrophes as ’. */
export const foldText = (text: string): string =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/’/g, "'");
