/** Browsers send their own. */
export const userAgent: Record<string, string> = {};
