/** A text without capitals and accents, to compare names however they were typed. */
export const foldText = (text: string): string =>
  text.toLowerCase().normalize('NFD').replace(/[\u0300-\u036f]/g, '');
