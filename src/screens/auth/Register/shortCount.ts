/** 1500 as "1.5k"; smaller counts in full. */
export function shortCount(count?: number): string {
  if (!count) return '0';
  return count >= 1000 ? `${(count / 1000).toFixed(1)}k` : String(count);
}
