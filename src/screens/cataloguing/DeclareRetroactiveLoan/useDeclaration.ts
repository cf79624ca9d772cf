import { useState } from 'react';

import { cataloguing, type DeclaredLoan } from '../../../api/cataloguing';
import { attempt, isDone } from '../../../api/client/attempt';
import { useToast } from '../../../feedback/useToast';
import { useFailureToast, useSend } from '../../../hooks/useSend';
import { photoForm } from '../../../platform/device/pictures';
import { useAuth } from '../../../session/AuthProvider';
import { useIsbnLookUp } from '../shared/useIsbnLookUp';
import { emptyDraft, withFound, withIsbn, type Cover, type Draft } from './declaredBook';

export function useDeclaration() {
  const { user } = useAuth();
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const { send, isBusy } = useSend();
  const { lookUp, stop, rowFor } = useIsbnLookUp();
  const [draft, setDraft] = useState(emptyDraft);
  const [isUnknown, setUnknown] = useState(false);
  const change = (changes: Partial<Draft>) => setDraft((known) => ({ ...known, ...changes }));

  const search = async (text: string) => {
    const isbn = text.trim();
    // Not twice for the same ISBN: the member may have corrected the data.
    if (!isbn || draft.found?.isbn === isbn) return;
    setDraft((known) => withIsbn(known, isbn));
    setUnknown(false);
    await lookUp(isbn, (answer) => {
      const isLost = answer instanceof Error;
      const { data, source } = isDone(answer) ? answer : {};
      if (data) {
        setDraft((known) => withFound(known, isbn, data, source));
        return;
      }
      setUnknown(true);
      if (isLost) tellFailure(answer, { failure: () => 'Erreur réseau. Saisie manuelle.' });
      else showToast('ISBN non reconnu. Saisie manuelle requise.', 'info');
    });
  };

  const uploaded = async (cover: Cover | null): Promise<string | null> => {
    if (!cover) return null;
    // The service can only use a complete web address.
    if ('address' in cover) return /^https?:\/\//i.test(cover.address) ? cover.address : null;
    const answer = await attempt(async () =>
      cataloguing.uploadCover(await photoForm('cover', 'cover.jpg', cover.picture, 'cover')),
    );
    if (answer?.success && answer.data?.url) return answer.data.url;
    const failure = answer
      ? 'Impossible de télécharger la couverture.'
      : 'Erreur upload couverture.';
    showToast(`${failure} Continuons sans.`, 'warning');
    return null;
  };

  const declare = async (): Promise<boolean> => {
    const answer = await send(
      async () => {
        const loan: DeclaredLoan = {
          isbn: draft.isbn.trim() || null,
          title: draft.title.trim(),
          author: draft.author.trim(),
          publisher: draft.publisher.trim() || null,
          publishedYear: parseInt(draft.year, 10) || null,
          coverPhotoUrl: await uploaded(draft.cover),
          originalLenderName: user?.name || 'Déclarant',
          originalLenderContact: null,
          approximateLoanDate: null,
          expectedReturnDate: null,
          returnDestinationType: 'unknown',
          returnDestinationMemberId: null,
          returnDestinationDepotId: null,
          conditionState: draft.condition,
          conditionNotes: null,
        };
        return cataloguing.declareLoan(loan);
      },
      { refusal: 'Erreur lors de la déclaration.', failure: () => 'Erreur réseau.' },
    );
    if (!answer) return false;
    stop();
    setUnknown(false);
    setDraft(({ condition }) => emptyDraft(condition));
    return true;
  };

  const changeIsbn = (isbn: string) => {
    setDraft((known) => withIsbn(known, isbn));
    setUnknown(false);
  };
  return {
    draft,
    change,
    isbn: rowFor(draft.isbn, changeIsbn, search),
    isUnknown,
    isSending: isBusy(),
    declare,
  };
}
