import { useQuery } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { auth, type User } from '../api/auth';
import { SCREEN_QUERY, queryClient } from '../api/client/queryClient';
import { onOwnRecordSaved, withNewPictures } from '../api/ownRecord';

/** Without the times that every request changes. */
const comparableText = (user: User | null) =>
  JSON.stringify(user && { ...user, last_seen: null, last_active_at: null });

/** Keeps the known object when nothing has changed: a new one would redraw every component with `useAuth`. */
const unlessSame = (next: User) => (known: User | null) =>
  comparableText(known) === comparableText(next) ? known : next;

/** Tells the pages with `useRecentUser` that the record has just come. */
export const noteRecent = () => void queryClient.setQueryData(['recent user'], { success: true });

/** The signed-in member's record, with what they have saved since it was last loaded. */
export function useOwnRecord() {
  const [user, setUser] = useState<User | null>(null);
  /** The numbers of the latest request, and of the one whose answer shows. */
  const asked = useRef(0);
  const shown = useRef(0);

  const readRecord = async (): Promise<User | null> => {
    asked.current += 1;
    const question = asked.current;
    const { success, data } = await auth.me();
    if (!success || !data) return null;
    noteRecent();
    // Skip an answer that comes after a later one, or after the member has saved something.
    if (question > shown.current) {
      shown.current = question;
      setUser(unlessSame(withNewPictures(data)));
    }
    return data;
  };
  const showSaved = useEffectEvent((saved: Partial<User>) => {
    shown.current = asked.current;
    setUser((known) => known && { ...known, ...saved });
  });
  useEffect(() => onOwnRecordSaved((saved) => showSaved(saved)), []);

  // The record also counts loans, books, reviews and friends, so it loads again with them, though not with a review's
  // likes and comments.
  useQuery(
    {
      ...SCREEN_QUERY,
      queryKey: ['own record', user?.uuid],
      queryFn: readRecord,
      enabled: user !== null,
      initialData: user,
      staleTime: Infinity,
      meta: { shows: ['member', 'loans', 'copies', 'reviews written', 'friends'] },
    },
    queryClient,
  );
  return { user, setUser, readRecord };
}
