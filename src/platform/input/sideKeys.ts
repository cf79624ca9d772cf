/** Phones are swiped. */
export const watchSideKeys: (onStep: (step: 1 | -1) => void) => () => void = () => () => undefined;
