import type { User } from './auth';
import type { ApiResponse } from './client/api';
import { changingQuietly } from './client/changing';
import { tellChanged } from './client/reloads';

const own = changingQuietly();

let picturesChangedAt = 0;
export const notePictureChange = () => void (picturesChangedAt = Date.now());

/** A `data:` address holds the picture itself, and allows no query. */
const renewed = (address?: string | null) =>
  address && !/\?|^data:/.test(address) ? `${address}?v=${picturesChangedAt}` : address;

/** The service may keep the address of a changed picture: the phone would go on showing the old one. */
export const withNewPictures = (own: User): User =>
  picturesChangedAt === 0
    ? own
    : {
        ...own,
        avatar_url: renewed(own.avatar_url),
        cover_url: renewed(own.cover_url),
        residence_doc_url: renewed(own.residence_doc_url),
      };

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
