type WheelZoomProps = (onTurn: (step: number) => void) => object;

export const wheelZoomProps: WheelZoomProps = () => ({});
