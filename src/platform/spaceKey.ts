/** Phones press everything alike. */
export const pressWithSpaceKey = () => undefined;
