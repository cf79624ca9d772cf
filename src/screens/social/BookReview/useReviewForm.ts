import { useEffect, useEffectEvent, useState } from 'react';

import { books, type Book } from '../../../api/books';
import type { ApiResponse } from '../../../api/client/api';
import { reviews, type ReviewText } from '../../../api/reviews';
import { useToast } from '../../../feedback/useToast';
import { useClosePageIn } from '../../../hooks/useClosePage';
import { useForm } from '../../../hooks/useForm';
import { useNewFailure } from '../../../hooks/useNewFailure';
import { useRecord } from '../../../hooks/useRecord';
import { failureText, useSend } from '../../../hooks/useSend';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { useAuth } from '../../../session/AuthProvider';
import { canWriteReview } from '../../../utils/canWriteReview';
import {
  bookOf,
  formOf,
  isComplete,
  reviewParts,
  reviewText,
  type Cover,
  type ReviewedBook,
} from './reviewForm';

/** Leaves time to read the toast. */
const CLOSING_DELAY_MS = 1500;

/** A new review may be about a `book` of the catalogue. An earlier one is edited by its `reviewUuid`. */
interface Reviewed {
  book?: Book | null;
  reviewUuid?: string | null;
}

export function useReviewForm({ book: chosenBook, reviewUuid }: Reviewed) {
  const { send } = useSend();
  const { data: review, retry, ...loading } = useReviewToEdit(reviewUuid);
  const [isOutside, setOutside] = useState(true);
  const [isDone, setDone] = useState(false);
  const form = useForm({ start: formOf(review) });

  const closePage = useLeaveGuard({
    isDirty: form.isDirty && !isDone,
    isSending: form.isSending,
  });
  useClosePageIn(isDone ? CLOSING_DELAY_MS : null, closePage);
  useAdmittedReader(reviewUuid ? 'all' : (chosenBook ?? null), closePage);

  const book: ReviewedBook | null = chosenBook ?? bookOf(review);
  const isCatalogue = !!book || !isOutside;
  const isLoaded = !reviewUuid || !!review;
  const text = reviewText(form.values, book);
  const canSubmit = isLoaded && !isDone && (!isCatalogue || !!book) && isComplete(text);

  const submit = async () => {
    if (!canSubmit) return;
    const save = () =>
      review
        ? reviews.update(review.uuid, {
            before: review,
            typed: text,
            fieldsOf: (known) => reviewText(formOf(known), bookOf(known)),
          })
        : publish(text, book ? null : form.values.cover);
    const answer = await form.submit(() =>
      send(save, {
        done: reviewUuid ? 'Revue modifiée !' : 'Revue publiée !',
        failure: () => 'Erreur réseau',
      }),
    );
    if (answer) setDone(true);
  };

  return {
    form,
    book,
    isCatalogue,
    setOutside,
    failure: loading.failure,
    retry,
    isClosed: !isLoaded || form.isSending || isDone,
    canSubmit,
    submit,
  };
}

function useReviewToEdit(uuid?: string | null) {
  const { showToast } = useToast();
  const refusal = 'Impossible de charger la revue.';
  const record = useRecord(['reviews', uuid, 'to edit'], () => reviews.get(uuid!), {
    enabled: !!uuid,
    onlyNew: true,
    refusal,
  });
  const failure = () => 'Erreur réseau lors du chargement de la revue.';
  useNewFailure(record.error, (error) => showToast(failureText(error, failure), 'error'));
  return record;
}

const publish = async (review: ReviewText, cover: Cover | null): Promise<ApiResponse> =>
  cover ? reviews.writeWithCover(review, await reviewParts(review, cover)) : reviews.write(review);

const REFUSAL =
  'Vous ne pouvez pas écrire de revue. Empruntez et rendez un livre pour partager votre avis.';

/** Closes the page for members who have not read the book, once the service has said so. */
function useAdmittedReader(book: Book | 'all' | null, leave: () => void) {
  const { user } = useAuth();
  const { showToast } = useToast();
  const mayWriteAny = book === 'all' || canWriteReview(user);
  const uuid = book === 'all' ? undefined : book?.uuid;
  const { data, isLoading } = useRecord(['book', uuid, 'has read'], () => books.get(uuid!), {
    enabled: !!user && !mayWriteAny && !!uuid,
    onlyNew: true,
  });
  // A book chosen in a list does not tell whether the member has read it: without an answer the form stays.
  const wasReader = book !== 'all' && !!(book?.has_borrowed_returned ?? uuid);
  const isReader = data ? !!data.has_borrowed_returned : wasReader;
  const isRefused = !!user && !mayWriteAny && !isLoading && !isReader;

  const refuse = useEffectEvent(() => {
    showToast(REFUSAL, 'error');
    leave();
  });
  useEffect(() => {
    if (isRefused) refuse();
  }, [isRefused]);
}
