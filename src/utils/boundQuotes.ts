/** Neither guillemet is left alone at the edge of a line. */
export const boundQuotes = (text: string): string =>
  text.replace(/« /g, '«\u00a0').replace(/ »/g, '\u00a0»');
