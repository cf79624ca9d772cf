/** The mouse wheel zooms what fingers pinch on phones. `step` is the factor to zoom by. */
export const wheelZoomProps = (onTurn: (step: number) => void): object => ({
  onWheel: ({ deltaY }: { deltaY: number }) => onTurn(deltaY < 0 ? 1.15 : 1 / 1.15),
});
