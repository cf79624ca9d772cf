import type { BookCopy } from '../../../api/books';
import { changesOf, draftOf, type Place } from './copyDraft';

const atMember: Partial<BookCopy> = { current_location_type: 'member', current_holder_id: 12 };
const place = { holderId: '', depotId: '' };

test.each<[string, Partial<BookCopy>, Place | null, object]>([
  ['a place left alone is not sent', atMember, null, {}],
  [
    'another member is sent as a number',
    atMember,
    { ...place, type: 'member', holderId: '14' },
    { location_type: 'member', holder_id: 14 },
  ],
  [
    'nobody chosen: the service decides',
    {},
    { ...place, type: 'member' },
    { location_type: 'member' },
  ],
  [
    'only what belongs to the new place',
    atMember,
    { type: 'depot', holderId: '12', depotId: '3' },
    { location_type: 'depot', depot_id: 3 },
  ],
  [
    'another relay point is sent',
    { current_location_type: 'depot', current_depot_id: 3 },
    { type: 'depot', holderId: '', depotId: '4' },
    { location_type: 'depot', depot_id: 4 },
  ],
  ['a copy without a place gets one', {}, null, { location_type: 'unknown' }],
])('%s', (_name, fields, chosen, sent) => {
  const copy = { uuid: 'c', ...fields };
  const draft = draftOf(copy);
  expect(changesOf(copy, { ...draft, place: chosen ?? draft.place })).toEqual({
    condition_state: 'Bon état',
    condition_notes: '',
    ...sent,
  });
});
