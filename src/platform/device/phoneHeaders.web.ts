/** Browsers send their own. */
export const phoneHeaders: Record<string, string> = {};
