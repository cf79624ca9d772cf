/** On a phone the second tap comes while the layer is still on its way. */
export const ignoreDoubleClick = () => undefined;
