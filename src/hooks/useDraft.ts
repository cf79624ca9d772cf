import { useIsMutating, useMutation } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';

import { drafts } from '../api/client/drafts';
import { currentSession } from '../platform/device/signedIn';

/**
 * `useState` for a text that is still there when the member comes back, until it is sent.
 *
 *     const [text, setText] = useDraft(`event ${uuid}`);
 */
export function useDraft(name: string) {
  const text = useSyncExternalStore(drafts.watch, () => drafts.get(name) ?? '');
  const setText = (next: string) => (next ? drafts.set(name, next) : drafts.delete(name));
  return [text, setText] as const;
}

/** Sends a text of `useDraft`. `isSending` stays true when the member leaves the page and comes back. */
export function useTextSending(name: string) {
  // After signing out, the answer never arrives. The next member must not wait for it.
  const mutationKey = ['text', currentSession(), name];
  const { mutateAsync: sendText } = useMutation({
    mutationKey,
    mutationFn: (send: () => Promise<void>) => send(),
    networkMode: 'always',
  });
  return { isSending: useIsMutating({ mutationKey }) > 0, sendText };
}
