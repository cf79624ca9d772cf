/** React Navigation handles the browser's Back button. */
export const onHardwareBack = () => () => undefined;
