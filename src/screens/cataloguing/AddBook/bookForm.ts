import { useState } from 'react';

import type { Condition, IsbnRecord } from '../../../api/books';

export interface Cover {
  uri: string;
  /** Found by the ISBN, not a photo of this phone. */
  isFromIsbn: boolean;
}

/** The book as it is being written down: all texts, whatever the service makes of them. */
export interface BookForm {
  title: string;
  subtitle: string;
  author: string;
  publisher: string;
  published_year: string;
  pages: string;
  genre: string;
  language: string;
  condition_state: Condition;
  description: string;
  tags: string;
  cover: Cover | null;
}

export const emptyForm: BookForm = {
  title: '',
  subtitle: '',
  author: '',
  publisher: '',
  published_year: '',
  pages: '',
  genre: 'Roman',
  language: 'Français',
  condition_state: 'Bon état',
  description: '',
  tags: '',
  cover: null,
};

/** The form with what is known of the ISBN. What the record does not tell stays, but year and pages. */
export function applyIsbnData(form: BookForm, data: IsbnRecord): BookForm {
  return {
    ...form,
    title: data.title ?? form.title,
    subtitle: data.subtitle ?? form.subtitle,
    author: data.author ?? form.author,
    publisher: data.publisher ?? form.publisher,
    description: data.description ?? form.description,
    genre: data.genre ?? form.genre,
    language: data.language ?? form.language,
    published_year: String(data.published_year ?? ''),
    pages: String(data.pages ?? ''),
    tags: Array.isArray(data.tags) && data.tags.length > 0 ? data.tags.join(', ') : form.tags,
    cover: data.coverUrl ? { uri: data.coverUrl, isFromIsbn: true } : form.cover,
  };
}

/** The form just before and after a look-up filled it. */
export interface Filling {
  before: BookForm;
  after: BookForm;
}

/** Takes back what a look-up filled in, for another book. What was typed or photographed stays. */
export function withoutIsbnData(form: BookForm, { before, after }: Filling): BookForm {
  const changed = Object.entries(form).filter(
    ([field, value]) => value !== after[field as keyof BookForm],
  );
  return { ...before, ...Object.fromEntries(changed) };
}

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
