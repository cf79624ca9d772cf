import type { CreatedBook, NewBook } from '../../../api/books';
import type { BookForm } from './bookForm';
import type { NewCopies } from './useNewCopies';

/** The service takes no 0 for a missing number. */
const numberIn = (text: string) => parseInt(text, 10) || undefined;

export interface Entry {
  isbn: string;
  /** Which catalogue knew the ISBN. */
  source?: string | null;
  form: BookForm;
  copies: NewCopies;
}

export function newBook({ isbn, source, form, copies }: Entry): NewBook {
  const { cover, tags, published_year, pages, ...texts } = form;
  const { holderKind, depotId, memberId, count } = copies;
  return {
    ...texts,
    published_year: numberIn(published_year),
    pages: numberIn(pages),
    tags: tags
      .split(',')
      .map((tag) => tag.trim())
      .filter(Boolean),
    isbn: isbn.trim() || undefined,
    isbn_source: source || 'Manual',
    cover_external: cover?.isFromIsbn ? cover.uri : undefined,
    initial_copy_location_type: holderKind,
    initial_copy_count: count,
    initial_copy_depot_id: (holderKind === 'depot' && depotId) || undefined,
    initial_copy_holder_id: (holderKind === 'member' && memberId) || undefined,
  };
}

export function publishedText({
  existing,
  copies_added,
  copies_total,
}: Partial<CreatedBook>): string {
  if (existing === true) {
    return copies_total == null
      ? "Exemplaire ajouté à l'œuvre existante !"
      : `Exemplaire ajouté ! (${copies_added} ajouté, ${copies_total} au total)`;
  }
  return copies_added && copies_added > 1
    ? `Livre publié ! (${copies_added} exemplaires créés)`
    : 'Livre publié !';
}

export interface StepErrors {
  title?: string;
  author?: string;
  copyLocation?: string;
}

const isBlank = (text: string) => text.trim() === '';

export const lacksDepot = ({ holderKind, depotId }: NewCopies) =>
  holderKind === 'depot' && depotId === null;

export function validateStep(step: number, form: BookForm, copies: NewCopies): StepErrors {
  return {
    ...(step === 0 && isBlank(form.title) && { title: 'Titre obligatoire' }),
    ...(step === 0 && isBlank(form.author) && { author: 'Auteur obligatoire' }),
    ...(step === 2 && lacksDepot(copies) && { copyLocation: 'Veuillez choisir un point relais' }),
  };
}
