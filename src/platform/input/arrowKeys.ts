export const watchArrowKeys: (onStep: (step: 1 | -1) => void) => () => void = () => () => undefined;
