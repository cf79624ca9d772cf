import type { User } from './auth';
import { tellChanged } from './changes';
import type { ApiResponse } from './client';
import { currentSession } from './session';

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
  send: () => Promise<Answer>,
): Promise<Answer> {
  const session = currentSession();
  try {
    const answer = await send();
    if (answer.success && session === currentSession()) show(changes);
    return answer;
  } finally {
    // Only now: a record that is asked for before would be taken for an older one.
    tellChanged('member', 'members');
  }
}
