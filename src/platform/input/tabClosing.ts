/** Phones keep a closed app's page until the system needs the room: nothing to ask. */
export const askBeforeTabCloses = () => (): void => {};
