/** Phones restore the focus themselves. */
export const restoreFocusOn: (page?: string) => void = () => undefined;
export const restoreFocus: () => void = () => undefined;
