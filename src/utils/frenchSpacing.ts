/** French puts a space before "?" or ":". Makes it non-breaking, so that no sign starts a line. */
export const frenchSpacing = (text = ''): string =>
  text.replace(/« /g, '«\u00a0').replace(/ ([?!:;»])/g, '\u00a0$1');
