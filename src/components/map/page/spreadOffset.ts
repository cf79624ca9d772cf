/**
 * Markers at one point stand in a circle around it. Where the one with this index goes, in pixels
 * from the point: the first to the right, the others clockwise.
 */
export function spreadOffset(index: number, count: number): [x: number, y: number] {
  const angle = (2 * Math.PI * index) / count;
  const distance = 30 + 5 * Math.min(count, 10);
  return [distance * Math.cos(angle), distance * Math.sin(angle)];
}
