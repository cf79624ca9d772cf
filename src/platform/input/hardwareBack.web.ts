/** A browser's back button is navigation: the navigator hears it. */
export const onHardwareBack = () => () => undefined;
