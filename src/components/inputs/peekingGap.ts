const OTHER_GAPS = [10, 12, 14, 6, 16, 18];
const USUAL_GAP = 8;
const LEAST_VISIBLE = 18;

/**
 * The gap between the chips of a row that scrolls sideways, chosen so that the last visible chip is
 * cut: this shows that there are more.
 */
export function peekingGap(widths: readonly number[], room: number): number {
  const isCut = (gap: number) => {
    let start = 0;
    for (const width of widths) {
      const seen = room - start;
      if (seen < width) return seen >= LEAST_VISIBLE && width - seen >= LEAST_VISIBLE / 2;
      start += width + gap;
    }
    return true;
  };
  return [USUAL_GAP, ...OTHER_GAPS].find(isCut) ?? USUAL_GAP;
}
