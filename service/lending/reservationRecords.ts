import type { Reservation } from '../../src/api/borrows';
import { bestCopy } from '../bookRecords';
import { catalogue } from '../catalogue';
import type { Store } from '../store';
import type { Account } from '../tables';

/** A member's places in queues, the latest first. */
export function reservationsOf(store: Store, member: Account): Reservation[] {
  const entries = new Map(catalogue(store).map((entry) => [entry.title.uuid, entry]));
  return store.reservations
    .filter(({ memberId }) => memberId === member.id)
    .flatMap(({ uuid, bookUuid, status, copyId, expires_at, created_at }) => {
      const entry = entries.get(bookUuid);
      if (!entry) return [];
      const { title, copies, queue } = entry;
      const copy = copies.find(({ id }) => id === copyId) ?? bestCopy(entry);
      return {
        uuid,
        status,
        title: title.title,
        author: title.author,
        cover_url: title.cover_url,
        owner_name: copy?.keeper.name ?? null,
        queue_position: queue.findIndex((row) => row.uuid === uuid) + 1 || null,
        expires_at,
        created_at,
      };
    })
    .sort((a, b) => b.created_at.localeCompare(a.created_at));
}
