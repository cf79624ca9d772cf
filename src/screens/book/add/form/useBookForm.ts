import { useState } from 'react';

import type { IsbnRecord } from '../../../../api/books';
import { applyIsbnData, emptyForm, withoutIsbnData, type BookForm, type Filling } from './bookForm';

export function useBookForm() {
  const [{ form }, setState] = useState<{ form: BookForm; filling: Filling | null }>({
    form: emptyForm,
    filling: null,
  });
  return {
    form,
    change: (changes: Partial<BookForm>) =>
      setState((known) => ({ ...known, form: { ...known.form, ...changes } })),
    fill: (data: IsbnRecord) =>
      setState(({ form: before }) => {
        const after = applyIsbnData(before, data);
        return { form: after, filling: { before, after } };
      }),
    /** Another ISBN is asked for: the former one's data must not be published under it. */
    unfill: () =>
      setState((known) => ({
        form: known.filling ? withoutIsbnData(known.form, known.filling) : known.form,
        filling: null,
      })),
  };
}
