import { useEffect, useEffectEvent } from 'react';

import { drafts } from '../api/client/drafts';
import { parseJson } from '../api/client/parseJson';
import { useDraft } from './useDraft';

/** `useState` for the message that the member is answering, kept as long as the draft of the answer. */
export function useAnswered<Message extends object>(chat: string) {
  const name = `answered ${chat}`;
  const [draft, write] = useDraft(name);
  const forget = useEffectEvent(() => {
    if (!drafts.get(chat)) drafts.delete(name);
  });
  useEffect(() => () => forget(), []);
  const answered = (parseJson(draft) as Message | undefined) ?? null;
  return [
    answered,
    (message: Message | null) => write(message ? JSON.stringify(message) : ''),
  ] as const;
}
