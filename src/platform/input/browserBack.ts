type HoldBack = (onBack: () => void) => () => void;

/** On a phone an open Modal hears the back button by itself. */
export const holdBrowserBack: HoldBack = () => () => undefined;
