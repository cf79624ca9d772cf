type WheelProps = (onTurn: (step: number) => void) => object;

/** A phone has no wheel. */
export const wheelProps: WheelProps = () => ({});
