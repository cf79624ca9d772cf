import { useEffect, useEffectEvent } from 'react';

import { parseJson } from '../api/client/parseJson';
import { unsentTexts } from '../api/client/unsentTexts';
import { useUnsentText } from './useUnsentText';

/** `useState` for the message that the member is answering. It is kept as long as a text for this chat is. */
export function useAnswered<Message extends object>(chat: string) {
  const name = `answered ${chat}`;
  const [kept, keep] = useUnsentText(name);
  const forget = useEffectEvent(() => {
    if (!unsentTexts.get(chat)) unsentTexts.delete(name);
  });
  useEffect(() => () => forget(), []);
  const answered = (parseJson(kept) as Message | undefined) ?? null;
  return [
    answered,
    (message: Message | null) => keep(message ? JSON.stringify(message) : ''),
  ] as const;
}
