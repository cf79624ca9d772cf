export const askBeforeTabCloses = () => (): void => {};
