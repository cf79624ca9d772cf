/** How long the lists kept on the phone count as fresh. */
export const CACHE_LIFETIME = 300_000;
