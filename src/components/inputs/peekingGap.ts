const GAPS = [10, 12, 14, 6, 16, 18];
const USUAL = 8;
/** Less of a chip is not seen, or looks like all of it. */
const LEAST_SEEN = 18;

/**
 * The gap between the chips of a row that scrolls sideways. Where the row's end would fall between
 * two chips nothing would tell that there are more: the gap changes until one of them is cut.
 */
export function peekingGap(widths: readonly number[], room: number): number {
  const isCut = (gap: number) => {
    let start = 0;
    for (const width of widths) {
      const seen = room - start;
      if (seen < width) return seen >= LEAST_SEEN && width - seen >= LEAST_SEEN / 2;
      start += width + gap;
    }
    return true;
  };
  return [USUAL, ...GAPS].find(isCut) ?? USUAL;
}
