let count = 0;

/**
 * Called where a book is asked for, or a code shown or scanned, whatever comes of it: the next time
 * that the member looks at their books, the lists are loaded, however fresh they are.
 */
export const loansMayChange = () => {
  count += 1;
};

/** Another number than last time: something may have changed since. */
export const loanChanges = () => count;
