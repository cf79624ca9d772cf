import type { User } from './auth';
import type { ApiResponse } from './client/api';
import { tellChanged } from './client/reloads';
import { changingQuietly } from './client/changing';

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
  send: (change: typeof own) => Promise<Answer>,
): Promise<Answer> {
  try {
    const answer = await send(own);
    if (answer.success) show(changes);
    return answer;
  } finally {
    // Must come after `show`, which makes the app ignore all earlier requests for the record.
    tellChanged('member', 'members');
  }
}
