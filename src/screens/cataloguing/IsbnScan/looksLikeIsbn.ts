/** What can stand in an ISBN. */
export const isbnCharacters = (text?: string | null) => text?.replace(/[^0-9Xx]/g, '') ?? '';

/** By its length alone: whoever needs the ISBN looks it up. */
export const looksLikeIsbn = (text?: string | null) => [10, 13].includes(isbnCharacters(text).length);
