import { useEffect, useEffectEvent, useState } from 'react';

import { parseJson } from '../../../api/client/parseJson';
import { unsentTexts } from '../../../api/client/unsentTexts';
import { useTextSending, useUnsentText } from '../../../hooks/useUnsentText';

export interface Draft {
  text: string;
  target: { uuid: string; name: string } | null;
}

const EMPTY: Draft = { text: '', target: null };
const draftIn = (kept = '') => (parseJson(kept) as Draft | undefined) ?? EMPTY;

const answersSame = (one: Draft, other: Draft) => one.target?.uuid === other.target?.uuid;

/** Leaves what was typed while the comment was being sent. */
const withoutSent = (now: Draft, sent: Draft): Draft => ({
  text: now.text.startsWith(sent.text) ? now.text.slice(sent.text.length).trimStart() : now.text,
  target: answersSame(now, sent) ? null : now.target,
});

/**
 * A text that could not be sent still stands in the field, perhaps edited. Only if the member has begun another answer
 * meanwhile, it comes back before that.
 */
const withUnsent = (now: Draft, unsent: Draft): Draft => {
  if (now.text === '') return unsent;
  const stands = now.text.startsWith(unsent.text) || answersSame(now, unsent);
  return stands ? now : { ...now, text: `${unsent.text}\n${now.text}` };
};

/** The comment that the member is writing. It is still there when they leave the page and come back. */
export function useCommentDraft(review: string, post: (draft: Draft) => Promise<boolean>) {
  const name = `review ${review}`;
  const [kept, keep] = useUnsentText(name);
  const draft = draftIn(kept);
  const { isSending, sendText } = useTextSending(name);
  const [sending, setSending] = useState<Draft | null>(null);
  /** Starts from the latest draft, also when the page has closed meanwhile. */
  const change = (apply: (now: Draft) => Draft) => {
    const next = apply(draftIn(unsentTexts.get(name)));
    keep(next.text || next.target ? JSON.stringify(next) : '');
  };

  // Whom the member wanted to answer is kept only with a text.
  const forget = useEffectEvent(() => {
    if (!draftIn(unsentTexts.get(name)).text) unsentTexts.delete(name);
  });
  useEffect(() => () => forget(), []);

  return {
    draft,
    isSending,
    write: (text: string) => change((now) => ({ ...now, text })),
    /** The text stays, unless it is being sent as another answer. */
    reply: (target: Draft['target']) =>
      change((now) => ({ text: target && sending?.text === now.text ? '' : now.text, target })),
    send: async () => {
      if (draft.text.trim() === '') return;
      setSending(draft);
      await sendText(async () => {
        const isPosted = await post(draft);
        change((now) => (isPosted ? withoutSent(now, draft) : withUnsent(now, draft)));
      });
      setSending(null);
    },
  };
}
