import { useState } from 'react';

import { retroactive, type DeclaredLoan } from '../../../api/retroactive';
import { useAuth } from '../../../app/AuthProvider';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusy } from '../../../hooks/useBusy';
import { useSend } from '../../../hooks/useSend';
import { alert } from '../../../platform/alert';
import { attempt } from '../../../utils/attempt';
import { pictureForm } from '../../../utils/pictures';
import { emptyDraft, type Cover, type Draft } from './draft';
import { useLookUp } from './useLookUp';

/** The field shows the scanned ISBN before its look-up starts. */
const AFTER_SCAN = 100;

const SENT =
  "Votre déclaration de prêt rétroactif a été enregistrée.\n\nL'administrateur va l'examiner. Vous recevrez une notification après approbation.";

/** The loan that the member declares, from the first digit to the administrators' queue. */
export function useDeclaration(onDone: () => void) {
  const navigation = useAppNavigation();
  const { user } = useAuth();
  const { showToast } = useToast();
  const { send } = useSend();
  const [draft, setDraft] = useState(emptyDraft);
  const [isSending, run] = useBusy();
  const { lookUp, forget, isLookingUp, isUnknown } = useLookUp(setDraft);
  const change = (changes: Partial<Draft>) => setDraft((known) => ({ ...known, ...changes }));

  const onScanned = (isbn: string) => {
    change({ isbn });
    setTimeout(() => void lookUp(isbn), AFTER_SCAN);
  };

  const uploaded = async (cover: Cover | null): Promise<string | null> => {
    if (!cover) return null;
    // Only a complete address means something to the service.
    if ('address' in cover) return /^https?:\/\//i.test(cover.address) ? cover.address : null;
    const answer = await attempt(async () =>
      retroactive.uploadCover(await pictureForm('cover', 'cover.jpg', cover.picture)),
    );
    if (answer?.success && answer.data?.url) return answer.data.url;
    const failure = answer ? 'Impossible de télécharger la couverture.' : 'Erreur upload couverture.';
    showToast(`${failure} Continuons sans.`, 'warning');
    return null;
  };

  const declare = async () => {
    const title = draft.title.trim();
    const author = draft.author.trim();
    if (!title || !author) {
      showToast('Titre et auteur sont requis.', 'error');
      return;
    }
    const loan: DeclaredLoan = {
      isbn: draft.isbn.trim() || null,
      title,
      author,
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
    const answer = await send(() => retroactive.declareLoan(loan), {
      refusal: 'Erreur lors de la déclaration.',
      failure: () => 'Erreur réseau.',
    });
    if (!answer) return;
    forget();
    setDraft(({ condition }) => emptyDraft(condition));
    alert('Déclaration soumise', SENT, [{ text: 'OK', onPress: onDone }], { cancelable: false });
  };

  return {
    draft,
    change,
    isbn: {
      text: draft.isbn,
      change: (isbn: string) => change({ isbn }),
      search: () => void lookUp(draft.isbn),
      scan: () => navigation.navigate('IsbnScan', { onScanned }),
      isSearching: isLookingUp,
    },
    isUnknown,
    isSending,
    send: () => run(declare),
  };
}

export type Declaration = ReturnType<typeof useDeclaration>;
