import { useQuery } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { auth, type User } from '../api/auth';
import { ASKING, queryClient } from '../api/client/queryClient';
import { currentSession } from '../api/client/session';
import { onOwnRecordSaved } from '../api/ownRecord';

/** Each request is a sign of life, and no news. */
const written = (user: User | null) =>
  JSON.stringify(user && { ...user, last_seen: null, last_active_at: null });

/**
 * An unchanged record keeps its identity, so that nothing that follows it starts again: the channel
 * does, and has the record read once more.
 */
const latest = (next: User) => (known: User | null) =>
  written(known) === written(next) ? known : next;

/** The record of who is signed in: as the service told it last, with what the member has saved since. */
export function useOwnRecord() {
  const [user, setUser] = useState<User | null>(null);
  /** How often the record was asked for, and which of the answers shows. */
  const asked = useRef(0);
  const shown = useRef(0);

  /** Null when the service does not tell, or somebody else is signed in by then. */
  const readRecord = async (): Promise<User | null> => {
    const session = currentSession();
    asked.current += 1;
    const question = asked.current;
    const { success, data } = await auth.me();
    if (!success || !data || session !== currentSession()) return null;
    // Overtaken by a later answer, or by what the member has saved since.
    if (question > shown.current) {
      shown.current = question;
      setUser(latest(data));
    }
    return data;
  };
  const showSaved = useEffectEvent((saved: Partial<User>) => {
    shown.current = asked.current;
    setUser((known) => known && { ...known, ...saved });
  });
  useEffect(() => onOwnRecordSaved((saved) => showSaved(saved)), []);

  // The record follows what the member saves, and the loans, books, reviews and friends that it counts.
  useQuery(
    {
      ...ASKING,
      queryKey: ['own record', user?.uuid],
      queryFn: readRecord,
      enabled: user !== null,
      initialData: user,
      staleTime: Infinity,
      meta: { shows: ['member', 'loans', 'copies', 'reviews', 'friends'] },
    },
    queryClient,
  );
  return { user, setUser, readRecord };
}
