export const pressWithKeys = (): void => {};
