/** Whether a colour written "#RRGGBB" is a dark one; what cannot be read as such is not. */
export function _isDarkBg(color: unknown): boolean {
  if (typeof color !== 'string') return false;
  const digits = color.replace('#', '').slice(0, 6);
  if (!/^[\da-f]{6}$/i.test(digits)) return false;
  const value = parseInt(digits, 16);
  const red = value >> 16;
  const green = (value >> 8) & 255;
  const blue = value & 255;
  return 0.299 * red + 0.587 * green + 0.114 * blue < 128;
}
