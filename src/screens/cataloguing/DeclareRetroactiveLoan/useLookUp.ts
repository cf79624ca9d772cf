import { type Dispatch, type SetStateAction, useEffect, useRef, useState } from 'react';

import { books } from '../../../api/books';
import { useToast } from '../../../feedback/ToastProvider';
import { attempt } from '../../../utils/attempt';
import { withFound, withIsbn, type Draft } from './draft';

/** Fills the draft with what is known of an ISBN. Only the latest look-up writes. */
export function useLookUp(setDraft: Dispatch<SetStateAction<Draft>>) {
  const { showToast } = useToast();
  const [state, setState] = useState<'idle' | 'running' | 'unknown'>('idle');
  const latest = useRef(0);
  // What comes after the screen has closed says nothing any more.
  useEffect(
    () => () => {
      latest.current += 1;
    },
    [],
  );

  const lookUp = async (text: string) => {
    const isbn = text.trim();
    if (!isbn) return;
    latest.current += 1;
    const own = latest.current;
    setDraft((draft) => withIsbn(draft, isbn));
    setState('running');

    const answer = await attempt(() => books.findByIsbn(isbn));
    if (own !== latest.current) return;
    const { data, source } = answer?.success ? answer : {};
    if (data) {
      setDraft((draft) => withFound(draft, data, source));
      setState('idle');
    } else {
      setState('unknown');
      if (answer) showToast('ISBN non reconnu. Saisie manuelle requise.', 'info');
      else showToast('Erreur réseau. Saisie manuelle.', 'error');
    }
  };

  const forget = () => {
    latest.current += 1;
    setState('idle');
  };

  return { lookUp, forget, isLookingUp: state === 'running', isUnknown: state === 'unknown' };
}
