import type { BookCopy } from '../../../api/books';
import { copyToPass } from './copyToPass';

const me = { id: 3, uuid: 'me', relay_depot_id: 1 };
const copy = (uuid: string, facts: Partial<BookCopy>): BookCopy => ({
  uuid,
  is_available: 1,
  ...facts,
});

const lent = copy('own, lent', { holder_uuid: 'me', is_available: 0 });
const own = copy('own', { current_holder_id: 3 });
const lost = copy('own, lost', { holder_uuid: 'me', withdrawal_status: 'lost', is_available: 0 });
const atRelay = copy('at the own relay point', { current_depot_id: 1 });
const other = copy('own, too', { holder_uuid: 'me' });
const elsewhere = copy('at another relay point', { current_depot_id: 2 });
const foreign = copy("somebody else's", { holder_uuid: 'other', current_holder_id: 2 });

test.each<[BookCopy[], BookCopy | undefined]>([
  [[foreign, atRelay, lent, own], own],
  [[foreign, lent, atRelay], atRelay],
  [[foreign, lent], lent],
  [[own, other], own],
  [[foreign, elsewhere, lost, atRelay], atRelay],
  [[foreign, lost], lost],
  [[foreign, elsewhere], foreign],
  [[], undefined],
])('of %j', (copies, chosen) => {
  expect(copyToPass(copies, me)).toBe(chosen);
});
