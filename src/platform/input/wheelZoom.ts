type WheelZoomProps = (onTurn: (step: number) => void) => object;

/** A phone has no wheel. */
export const wheelZoomProps: WheelZoomProps = () => ({});
