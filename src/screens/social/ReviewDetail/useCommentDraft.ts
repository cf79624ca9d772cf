import { skipToken, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { currentSession } from '../../../api/client/session';

export interface Draft {
  text: string;
  target: { uuid: string; name: string } | null;
}

const EMPTY: Draft = { text: '', target: null };

/** Leaves what was typed while the comment was being sent. */
const withoutSent = (now: Draft, sent: Draft): Draft => ({
  text: now.text.startsWith(sent.text) ? now.text.slice(sent.text.length).trimStart() : now.text,
  target: now.target === sent.target ? null : now.target,
});

/**
 * Puts a text that could not be sent back, before what was typed meanwhile. In the field that it was
 * sent from (`isSender`) it still stands, perhaps edited, unless the member has begun another answer.
 */
const withUnsent = (now: Draft, unsent: Draft, isSender: boolean): Draft => {
  if (now.text === '') return unsent;
  const stands = now.text.startsWith(unsent.text) || (isSender && now.target === unsent.target);
  return stands ? now : { ...now, text: `${unsent.text}\n${now.text}` };
};

/**
 * The comment that the member is writing. A text that could not be sent comes back into the field,
 * also when the member has left the page meanwhile and opens it again.
 */
export function useCommentDraft(review: string, post: (draft: Draft) => Promise<boolean>) {
  const cache = useQueryClient();
  const queryKey = ['unsent comment', review];
  const [draft, setDraft] = useState(EMPTY);
  const { data: unsent } = useQuery<Draft | null>({ queryKey, queryFn: skipToken });
  const [takenBack, setTakenBack] = useState<Draft | null>(null);
  const [isSender, setSender] = useState(false);
  if (unsent && unsent !== takenBack) {
    setTakenBack(unsent);
    setDraft((now) => withUnsent(now, unsent, isSender));
  }
  useEffect(() => {
    if (unsent) cache.setQueryData(['unsent comment', review], null);
  }, [cache, review, unsent]);

  return {
    draft,
    write: (text: string) => setDraft((now) => ({ ...now, text })),
    /** Starts an answer with an empty text; without a target, the text stays. */
    reply: (target: Draft['target']) =>
      setDraft((now) => ({ text: target ? '' : now.text, target })),
    send: async () => {
      if (draft.text.trim() === '') return;
      setSender(true);
      const session = currentSession();
      if (await post(draft)) setDraft((now) => withoutSent(now, draft));
      else if (session === currentSession()) cache.setQueryData(queryKey, { ...draft });
    },
  };
}
