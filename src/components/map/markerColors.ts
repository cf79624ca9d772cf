/** The colours of the dots, in the page and in the screen's legend. */
export const markerColors = (isDark: boolean) =>
  isDark
    ? { book: '#2A6B52', relay: '#B8693D', member: '#E0524A', outline: '#E8E0D0', spread: '#E0524A' }
    : { book: '#1A4D3A', relay: '#8B4513', member: '#C62828', outline: '#FFFFFF', spread: '#9B2C2C' };

export type MarkerColors = ReturnType<typeof markerColors>;
