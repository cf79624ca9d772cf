import type { Book, BookCopy } from '../../../api/books';
import { contactableHolders } from './contactableHolders';

const book: Book = { uuid: 'b', title: 'Bel-Ami' };
const at = (place: Partial<BookCopy>) => ({ uuid: 'c', ...place });
const withMember = (uuid: string) =>
  at({ current_location_type: 'member', holder_uuid: uuid, holder_name: uuid });
const atDepot = at({ current_location_type: 'depot', current_depot_id: 4, depot_name: 'Isotry' });
const atOffice = at({ current_location_type: 'unknown' });

test.each<[string, Partial<Book>, BookCopy[], [string, number][]]>([
  ['a relay point counts once', {}, [atDepot, atDepot], [['Point relais : Isotry', 1]]],
  ['the head office counts its copies', {}, [atOffice, atOffice], [['Tezi Varandel (équipe)', 2]]],
  ['the holder of the title once', { holder_uuid: 'Onja' }, [withMember('Onja')], [['Onja', 1]]],
  [
    'the holder without copies, after the others',
    { holder_uuid: 'Onja', current_holder_name: 'Onja R.' },
    [atOffice, withMember('Soa')],
    [
      ['Tezi Varandel (équipe)', 1],
      ['Soa', 1],
      ['Onja R.', 1],
    ],
  ],
  ['not oneself', { holder_uuid: 'me' }, [withMember('me')], []],
  [
    'neither withdrawn copies nor places without an id',
    {},
    [{ ...atOffice, withdrawal_status: 'lost' }, at({ current_location_type: 'depot' })],
    [],
  ],
])('%s', (_name, fields, copies, expected) => {
  const holders = contactableHolders({ ...book, ...fields }, copies, 'me');
  expect(holders.map(({ name, copyCount }) => [name, copyCount])).toEqual(expected);
});
