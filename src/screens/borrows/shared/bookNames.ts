interface Named {
  title?: string | null;
  author?: string | null;
  book?: { title?: string | null; author?: string | null } | null;
}

/** A loan names its book in a record of its own. */
export const loanTitle = ({ book, title }: Named) => book?.title || title || '';
export const loanAuthor = ({ book, author }: Named) => book?.author || author || '';

/** Requests, reservations and books have the names among their own fields. */
export const rowTitle = ({ book, title }: Named) => title || book?.title || '';
export const rowAuthor = ({ book, author }: Named) => author || book?.author || '';

/** How a message about a book begins; the blank at its end leaves room to type on. */
export function greeting(name: string, title: string, author: string): string {
  const member = name && ` ${name}`;
  const writer = author && ` par ${author}`;
  return `Bonjour${member}, au sujet du livre « ${title} »${writer}. `;
}
