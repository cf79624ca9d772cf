export const isbnCharacters = (text?: string | null) => text?.replace(/[^0-9Xx]/g, '') ?? '';

/** Checks the length alone, not the check digit: the service looks the ISBN up. */
export const looksLikeIsbn = (text?: string | null) =>
  [10, 13].includes(isbnCharacters(text).length);
