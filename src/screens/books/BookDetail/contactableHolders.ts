import type { Book, BookCopy } from '../../../api/books';

/** A place from which the title can be had: a member, a relay point, or the head office. */
export interface ContactableHolder {
  /** Of the member. Relay points and the head office get one made up here, which is never sent. */
  uuid: string;
  name: string;
  copyCount: number;
  sampleState: string | null;
  isVirtual?: true;
  contactType?: 'depot' | 'org';
  depotId?: number;
  depotName?: string | null;
}

type Entry = Omit<ContactableHolder, 'copyCount'>;

function entryOf(copy: BookCopy): Entry | null {
  const state = copy.condition_state ?? null;
  switch (copy.current_location_type) {
    case 'member':
      return copy.holder_uuid
        ? { uuid: copy.holder_uuid, name: copy.holder_name || 'Détenteur', sampleState: state }
        : null;
    case 'depot': {
      const { current_depot_id: depotId, depot_name: depotName } = copy;
      if (!depotId) return null;
      return {
        uuid: `__depot_${depotId}__`,
        name: depotName ? `Point relais : ${depotName}` : 'Point relais',
        sampleState: state,
        isVirtual: true,
        contactType: 'depot',
        depotId,
        depotName,
      };
    }
    case 'unknown':
      return {
        uuid: '__org_tezi_varandel__',
        name: 'Tezi Varandel (équipe)',
        sampleState: state,
        isVirtual: true,
        contactType: 'org',
      };
    default:
      return null;
  }
}

/** Each member and place that has the title, in the order of the copies; `ownUuid` is left out. */
export function contactableHolders(
  book: Book | null,
  copies: BookCopy[],
  ownUuid?: string,
): ContactableHolder[] {
  const found = new Map<string, ContactableHolder>();
  const add = (entry: Entry | null) => {
    if (!entry || entry.uuid === ownUuid) return;
    const known = found.get(entry.uuid);
    if (!known) found.set(entry.uuid, { ...entry, copyCount: 1 });
    // A relay point counts once, however many copies it keeps.
    else if (entry.contactType !== 'depot') known.copyCount += 1;
  };

  copies.filter((copy) => !copy.withdrawal_status).forEach((copy) => add(entryOf(copy)));
  if (book?.holder_uuid && !found.has(book.holder_uuid)) {
    add({
      uuid: book.holder_uuid,
      name: book.holder_name || book.current_holder_name || 'Détenteur',
      sampleState: book.condition_state ?? null,
    });
  }
  return [...found.values()];
}
