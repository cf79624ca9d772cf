/** For what fingers pinch on a phone: a step above 1 makes larger. */
export const wheelZoomProps = (onTurn: (step: number) => void): object => ({
  onWheel: ({ deltaY }: { deltaY: number }) => onTurn(deltaY < 0 ? 1.15 : 1 / 1.15),
});
