import { useState } from 'react';

import type { IsbnRecord } from '../../../api/books';
import { applyIsbnData, emptyForm, withoutIsbnData, type BookForm, type Filling } from './bookForm';

interface State {
  form: BookForm;
  /** What the last look-up did, and for which ISBN. */
  filling: (Filling & { isbn: string }) | null;
}

const unfilled = ({ form, filling }: State) => (filling ? withoutIsbnData(form, filling) : form);

export function useBookForm() {
  const [state, setState] = useState<State>({ form: emptyForm, filling: null });
  return {
    form: state.form,
    change: (changes: Partial<BookForm>) =>
      setState((known) => ({ ...known, form: { ...known.form, ...changes } })),
    fill: (isbn: string, data: IsbnRecord) =>
      setState((known) => {
        // Asked for again: what was corrected meanwhile stays.
        if (known.filling?.isbn === isbn) return known;
        const before = unfilled(known);
        const after = applyIsbnData(before, data);
        return { form: after, filling: { isbn, before, after } };
      }),
    /** Called when an ISBN is asked for: another one's data must not be published under it. */
    makeRoomFor: (isbn: string) =>
      setState((known) =>
        known.filling?.isbn === isbn ? known : { form: unfilled(known), filling: null },
      ),
  };
}
