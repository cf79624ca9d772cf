import { auth, type User } from './auth';
import type { ApiResponse } from './client/api';
import { tellChanged } from './client/changes';
import { changingQuietly } from './client/changing';
import { agrees, type Search } from './client/lostAnswer';
import { currentSession } from './client/session';

const own = changingQuietly();

type Show = (saved: Partial<User>) => void;
const ignore: Show = () => undefined;
let show = ignore;

/** For whoever holds the member's own record. */
export function onOwnRecordSaved(next: Show): () => void {
  show = next;
  return () => {
    show = ignore;
  };
}

/** What the service has taken shows at once, also when the record cannot be read again. */
export async function saveOwnRecord<Answer extends ApiResponse>(
  changes: Partial<User>,
  send: (change: typeof own, search: Search<Answer>) => Promise<Answer>,
): Promise<Answer> {
  const session = currentSession();
  const find = async () => {
    const { data } = await auth.me();
    return data && agrees({ ...data }, changes);
  };
  try {
    const answer = await send(own, { find });
    if (answer.success && session === currentSession()) show(changes);
    return answer;
  } finally {
    // Only now: a record that is asked for before would be taken for an older one.
    tellChanged('member', 'members');
  }
}
