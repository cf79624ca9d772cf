/**
 * In the browser each step costs more than the rows that it adds, and a fast scroll stops where the
 * rows end: larger steps, sooner.
 */
export const listPace = { maxToRenderPerBatch: 10, updateCellsBatchingPeriod: 16 };
