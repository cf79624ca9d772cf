/** Phones press everything alike. */
export const pressWithKeys = (): void => {};
