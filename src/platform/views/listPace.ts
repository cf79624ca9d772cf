/** Small batches, so that phones react to touches while a long list is drawn. */
export const listPace = { maxToRenderPerBatch: 5 };

export const drawListsWhileScrolling = () => {};
