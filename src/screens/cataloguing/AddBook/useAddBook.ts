import { useState } from 'react';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { haptic } from '../../../utils/haptic';
import { useBookForm } from './form/useBookForm';
import { useIsbnLookUp, type Mode } from './form/useIsbnLookUp';
import { useNewCopies } from './form/useNewCopies';
import { useSubmission } from './form/useSubmission';
import { validateStep } from './form/validateStep';
import { useBookDraft } from './useBookDraft';

/** The field shows the scanned ISBN before its look-up starts. */
const AFTER_SCAN = 100;
export const LAST_STEP = 3;

/** All that the page holds, for both ways of adding a book. */
export function useAddBook(params: { mode?: string; isbn?: string } = {}) {
  const navigation = useAppNavigation();
  const [mode, setMode] = useState<Mode>(params.mode === 'manual' ? 'manual' : 'isbn');
  const [isbn, setIsbn] = useState(params.isbn ?? '');
  const [step, setStep] = useState(0);
  /** Whether the member tried to leave the step: only then it says what it lacks. */
  const [isChecked, setChecked] = useState(false);
  const { form, change, ...filling } = useBookForm();
  const newCopies = useNewCopies();

  const moveTo = (next: number) => {
    setStep(next);
    setChecked(false);
  };
  const startOver = (next: Mode) => {
    setMode(next);
    moveTo(0);
  };
  const lookUp = useIsbnLookUp({ ...filling, onUnknown: () => startOver('manual') });

  const { title, author, description } = form;
  const draft = useBookDraft({ isbn, title, author, description }, ({ isbn: known, ...texts }) => {
    setIsbn(known);
    change(texts);
    if (Object.values(texts).some(Boolean)) startOver('manual');
  });
  const submission = useSubmission(
    { isbn, source: lookUp.found?.record.isbn_source, form, copies: newCopies.copies },
    draft.clear,
  );

  const search = mode === 'isbn' ? lookUp.searchIsbnWith : lookUp.searchIsbnManual;
  const onScanned = (scanned: string) => {
    setIsbn(scanned);
    if (mode === 'manual') lookUp.lock();
    setTimeout(() => void search(scanned), AFTER_SCAN);
  };

  const errors = validateStep(step, form, newCopies.copies);

  return {
    mode,
    changeMode: (next: Mode) => {
      lookUp.stop();
      lookUp.forget();
      startOver(next);
    },
    isbn: {
      text: isbn,
      change: (text: string) => {
        // The answer still to come would fill in another book than the one now asked for.
        if (lookUp.isSearching) lookUp.stop();
        setIsbn(text);
      },
      search: () => void search(isbn),
      scan: () => navigation.navigate('IsbnScan', { onScanned }),
      isSearching: lookUp.isSearching,
    },
    found: lookUp.found,
    isEditable: lookUp.isEditable,
    form,
    change,
    newCopies,
    errors: isChecked ? errors : {},
    step,
    goOn: () => {
      if (Object.keys(errors).length > 0) {
        void haptic('warning');
        setChecked(true);
      } else {
        void haptic('select');
        moveTo(step + 1);
      }
    },
    goBack: () => {
      void haptic('select');
      moveTo(step - 1);
    },
    submission,
    isChanged: !submission.isSubmitted && (step > 0 || !!(isbn || title || author || description)),
  };
}

export type AddBook = ReturnType<typeof useAddBook>;
