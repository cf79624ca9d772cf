type HoldBack = (onBack: () => void) => () => void;

/** On phones the open Modal handles the back button. */
export const holdBrowserBack: HoldBack = () => () => undefined;
