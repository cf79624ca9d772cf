/** Phones press everything alike. */
export const pressWithSpaceKey = (): void => {};
