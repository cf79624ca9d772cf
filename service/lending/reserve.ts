import { randomUUID } from 'node:crypto';

import { type Store, newId } from '../store';
import type { Account, Title } from '../tables';

/** Puts a member at the end of a title's queue. */
export function reserve(store: Store, member: Account, title: Title): void {
  store.reservations.push({
    id: newId(store),
    uuid: randomUUID(),
    bookUuid: title.uuid,
    memberId: member.id,
    status: 'waiting',
    copyId: null,
    expires_at: null,
    created_at: new Date().toISOString(),
  });
}
