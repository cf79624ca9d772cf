import type { BookForm } from './bookForm';
import type { NewCopies } from './useNewCopies';

export interface StepErrors {
  title?: string;
  author?: string;
  copyLocation?: string;
}

const isBlank = (text: string) => text.trim() === '';

/** Whether copies are to go to a relay point that nobody has chosen. */
export const lacksDepot = ({ holderKind, depotId }: NewCopies) =>
  holderKind === 'depot' && depotId === null;

/** What keeps the member on a step, counted from 0. */
export function validateStep(step: number, form: BookForm, copies: NewCopies): StepErrors {
  return {
    ...(step === 0 && isBlank(form.title) && { title: 'Titre obligatoire' }),
    ...(step === 0 && isBlank(form.author) && { author: 'Auteur obligatoire' }),
    ...(step === 2 && lacksDepot(copies) && { copyLocation: 'Veuillez choisir un point relais' }),
  };
}
