/** How many rows a long list adds in one go: few, so that a phone answers to touches meanwhile. */
export const listPace = { maxToRenderPerBatch: 5 };

/** Only browsers need it. */
export const drawListsWhileScrolling = () => {};
