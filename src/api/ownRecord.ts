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

export function onOwnRecordSaved(next: Show): () => void {
  show = next;
  return () => {
    show = ignore;
  };
}

/** Shows saved changes at once, even when the record cannot be read again. */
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
    // Must come after `show`, which makes the app ignore all earlier requests for the record.
    tellChanged('member', 'members');
  }
}
