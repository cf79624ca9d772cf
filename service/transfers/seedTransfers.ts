import type { Copy, Place, Title } from '../books/books';
import { isOngoing } from '../books/catalogue';
import { daysAgo, uuidOf } from '../demoValues';
import type { Store } from '../store';
import type { RelayBatch, RelayTransfer } from './transfers';

/** The relay points of the third and of the fifth account. */
const HERE = 1;
const THERE = 8;

/** How many copies to add at a place, so that there is enough to transfer. */
const ADDED: [place: Place, count: number][] = [
  [{ type: 'member', id: 3 }, 17],
  [{ type: 'depot', id: THERE }, 8],
  [{ type: 'depot', id: HERE }, 6],
];

/** A title that gets a second copy at the head office, and an old one without any copy in the tables. */
const TWICE = 'Fables';
const UNNOTED: Partial<Title> & { title: string } = {
  title: 'Carnet de la première bibliothèque',
  author: 'Les fondateurs',
  genre: 'Histoire',
  language: 'Français',
};

/** Titles that no other part of the demo uses: not lent, awaited or lost, nor kept by a demo account. */
function spareTitles({ titles, copies, loans, reservations }: Store): Title[] {
  const busy = new Set(loans.filter(isOngoing).map(({ copyId }) => copyId));
  const awaited = new Set(reservations.map(({ bookUuid }) => bookUuid));
  const isSpare = ({ id, bookUuid, place, withdrawal_status: left }: Copy) =>
    !left &&
    !busy.has(id) &&
    !awaited.has(bookUuid) &&
    (place.type === 'member' ? place.id > 11 : place.type === 'depot' && place.id !== HERE);
  return titles.filter(({ uuid }) =>
    copies.filter(({ bookUuid }) => bookUuid === uuid).every(isSpare),
  );
}

function addCopies(store: Store): void {
  let number = 9000;
  const add = ({ uuid }: Title, place: Place) => {
    number += 1;
    const copy: Copy = {
      id: number,
      uuid: uuidOf('e', number),
      bookUuid: uuid,
      place,
      condition_state: 'Bon état',
      condition_notes: null,
      withdrawal_status: null,
      withdrawal_reason: null,
      created_at: daysAgo(400),
    };
    store.copies.push(copy);
  };
  const titles = spareTitles(store);
  for (const [place, count] of ADDED) titles.splice(0, count).forEach((title) => add(title, place));
  const twice = store.titles.find(({ title }) => title === TWICE);
  if (twice) add(twice, { type: 'unknown' });
}

function addUnnotedTitle({ titles }: Store): void {
  const [pattern] = titles;
  const id = 9001;
  const blank = Object.fromEntries(Object.keys(pattern as Title).map((key) => [key, null]));
  const facts = { ...UNNOTED, tags: [], id, uuid: uuidOf('b', id), created_at: daysAgo(900) };
  titles.push({ ...blank, ...facts } as unknown as Title);
}

const copiesAt = ({ copies }: Store, point: number) =>
  copies.filter(({ id, place }) => id > 9000 && place.type === 'depot' && place.id === point);

export function seedRelayTransfers(store: Store): RelayTransfer[] {
  addCopies(store);
  addUnnotedTitle(store);
  const [offered] = copiesAt(store, HERE);
  const [wanted] = copiesAt(store, THERE);
  const row = (number: number, copy: Copy | undefined, fromId: number, toId: number) => ({
    uuid: uuidOf('7', number),
    copyId: copy?.id ?? 0,
    fromId,
    toId,
    status: 'pending' as const,
    created_at: daysAgo(number),
  });
  return [
    {
      ...row(1, wanted, THERE, HERE),
      initiator_note: 'Une lectrice de votre quartier le demande.',
    },
    { ...row(2, offered, HERE, THERE), initiator_note: null },
  ];
}

export function seedRelayBatches(store: Store): RelayBatch[] {
  const here = copiesAt(store, HERE).map(({ id }) => id);
  const there = copiesAt(store, THERE).map(({ id }) => id);
  const row = (number: number, isOut: boolean, copyIds: number[]): RelayBatch => ({
    uuid: uuidOf('8', number),
    copyIds,
    fromId: isOut ? HERE : THERE,
    toId: isOut ? THERE : HERE,
    status: 'pending',
    transfer_type: 'urbain',
    initiator_note: null,
    receiver_note: null,
    created_at: daysAgo(number),
    expires_at: daysAgo(number - 2),
    completed_at: null,
    codes: {},
  });
  const onItsWay = { status: 'accepted' as const, reminded_at: daysAgo(0) };
  return [
    { ...row(1, true, here.slice(1, 3)), initiator_note: 'Par le taxi-be de 16 h.' },
    // Past its deadline without being confirmed.
    { ...row(2.4, true, here.slice(3, 4)), uuid: uuidOf('8', 2) },
    { ...row(3, false, there.slice(1, 3)), ...onItsWay, transfer_type: 'regional' },
    { ...row(4, true, here.slice(4, 6)), ...onItsWay },
    {
      ...row(12, false, there.slice(2, 8)),
      status: 'completed',
      transfer_type: 'interregional',
      receiver_note: 'Bien reçu, merci !',
      completed_at: daysAgo(5),
    },
  ];
}
