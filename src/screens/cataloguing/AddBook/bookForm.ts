import { useState } from 'react';

import type { Condition, IsbnRecord } from '../../../api/books';

export interface Cover {
  uri: string;
  /** An address found by the ISBN, not a photo on this phone. */
  isFromIsbn: boolean;
}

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

/** Fills in the record of an ISBN. Fields that it lacks stay; only year and pages are emptied. */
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
    tags: data.tags?.join(', ') || form.tags,
    cover: data.coverUrl ? { uri: data.coverUrl, isFromIsbn: true } : form.cover,
  };
}

/** The form before and after a look-up has filled it in. */
interface Filling {
  before: BookForm;
  after: BookForm;
}

/** Takes out what another ISBN has filled in. What the member typed or photographed stays. */
export function withoutIsbnData(form: BookForm, { before, after }: Filling): BookForm {
  const changed = Object.entries(form).filter(
    ([field, value]) => value !== after[field as keyof BookForm],
  );
  return { ...before, ...Object.fromEntries(changed) };
}

interface State {
  form: BookForm;
  filling: (Filling & { isbn: string }) | null;
}

const unfilled = ({ form, filling }: State) => (filling ? withoutIsbnData(form, filling) : form);

/** Fields that were filled in for another ISBN must not be published under this one. */
const forIsbn = (isbn: string, known: State): State =>
  !isbn || known.filling?.isbn === isbn ? known : { form: unfilled(known), filling: null };

/** `isbn` is the text of the ISBN field. An ISBN that is typed again brings back its data. */
export function useBookForm(isbn: string) {
  const [state, setState] = useState<State>({ form: emptyForm, filling: null });
  return {
    form: forIsbn(isbn, state).form,
    change: (changes: Partial<BookForm>) =>
      setState((known) => {
        const { form, filling } = forIsbn(isbn, known);
        return { form: { ...form, ...changes }, filling };
      }),
    fill: (found: string, data: IsbnRecord) =>
      setState((known) => {
        // The same ISBN again: the member's corrections stay.
        if (known.filling?.isbn === found) return known;
        const before = unfilled(known);
        const after = applyIsbnData(before, data);
        return { form: after, filling: { isbn: found, before, after } };
      }),
    makeRoomFor: (next: string) => setState((known) => forIsbn(next, known)),
  };
}
