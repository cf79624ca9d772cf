import type { Condition } from '../../src/api/books';
import { chance, daysAgo, pick, uuidOf } from '../demoValues';
import type { Copy, Place, Title } from './books';

const member = (id: number): Place => ({ type: 'member', id });
const depot = (id: number): Place => ({ type: 'depot', id });
const OFFICE: Place = { type: 'unknown' };

/** The places of the copies, taken in turn. The second member has the most. */
const PLACES: Place[] = [
  member(2),
  depot(1),
  member(4),
  member(2),
  OFFICE,
  depot(2),
  member(2),
  member(14),
  member(3),
  member(2),
  depot(3),
  member(16),
  member(2),
  member(12),
  depot(4),
  member(2),
  member(19),
  OFFICE,
  member(2),
  member(17),
  depot(1),
  member(15),
  member(2),
  member(20),
  depot(2),
  member(21),
  member(2),
  member(1),
  depot(5),
  member(2),
  member(22),
  member(2),
  member(23),
  member(2),
];
/** Places without the demo accounts, for the many made-up titles of a large catalogue. */
const WIDE_PLACES = PLACES.filter((place) => place.type !== 'member' || place.id > 11);

interface Fate {
  places?: Place[];
  withdrawn?: [status: 'lost' | 'damaged' | 'withdrawn', reason: string];
  /** Only the first copy is withdrawn. */
  hasOthers?: boolean;
}

/** Titles whose copies are in a place or state that some screen needs. */
const FATES: Record<string, Fate> = {
  'Les Misérables': { places: [member(2), depot(1)] },
  'Bel-Ami': { places: [member(2)] },
  Candide: { places: [member(2)] },
  'Le Malade imaginaire': { places: [member(2)] },
  'Poil de Carotte': { places: [member(2)] },
  'Lettres persanes': { places: [member(2)] },
  "L'Enfant noir": { places: [OFFICE] },
  Germinal: { places: [member(4)], withdrawn: ['lost', 'Oublié dans un taxi-be.'] },
  'Le Père Goriot': { places: [depot(1)], withdrawn: ['damaged', 'Pages collées par la pluie.'] },
  "Discours sur l'histoire universelle": {
    places: [OFFICE],
    withdrawn: ['withdrawn', 'Donné à une autre bibliothèque.'],
  },
  Heidi: { withdrawn: ['lost', 'Resté sous la pluie, puis introuvable.'], hasOthers: true },
};

const CONDITIONS: Condition[] = ['Neuf', 'Bon état', 'Bon état', 'Bon état', 'Acceptable', 'Usé'];

function placesOf({ id, title }: Title, isWide: boolean): Place[] {
  const fate = FATES[title]?.places;
  if (fate) return fate;
  const places = isWide ? WIDE_PLACES : PLACES;
  const count = chance(id, 11) < 0.7 ? 1 : chance(id, 12) < 0.8 ? 2 : 3;
  return Array.from({ length: count }, (_, n) => places[(id + 5 * n) % places.length] as Place);
}

export function seedCopies(titles: Title[]): Copy[] {
  const placed = titles.flatMap((title) => {
    const isWide = title.id > 200;
    return placesOf(title, isWide).map((place, n) => ({ title, place, isFirst: n === 0 }));
  });
  return placed.map(({ title, place, isFirst }, index) => {
    const { withdrawn, hasOthers } = FATES[title.title] ?? {};
    const [status, reason] = (!hasOthers || isFirst ? withdrawn : undefined) ?? [null, null];
    return {
      id: index + 1,
      uuid: uuidOf('e', index + 1),
      bookUuid: title.uuid,
      place,
      condition_state: pick(CONDITIONS, index, 13),
      condition_notes: null,
      withdrawal_status: status,
      withdrawal_reason: reason,
      // Before any loan.
      created_at: daysAgo(400),
    };
  });
}
