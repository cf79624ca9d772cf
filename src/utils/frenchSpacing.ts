/** French writes a blank before or after these signs. With this one none is left alone on a line. */
export const frenchSpacing = (text: string): string =>
  text.replace(/« /g, '«\u00a0').replace(/ ([?!:;»])/g, '\u00a0$1');
