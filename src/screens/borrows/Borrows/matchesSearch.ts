interface Row {
  title?: string | null;
  author?: string | null;
  book?: { title?: string | null; author?: string | null } | null;
  owner_name?: string | null;
  holder_name?: string | null;
  member_name?: string | null;
  borrower_name?: string | null;
}

/** Whether a loan, a request, a reservation or a book answers what was typed, in lower case. */
export function matchesSearch(row: Row, query: string): boolean {
  const { title, author, book, owner_name, holder_name, member_name, borrower_name } = row;
  return [
    title || book?.title,
    author || book?.author,
    owner_name,
    holder_name,
    member_name,
    borrower_name,
  ]
    .filter(Boolean)
    .join(' ')
    .toLowerCase()
    .includes(query);
}
