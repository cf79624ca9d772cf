import { fireEvent, render, screen } from '@testing-library/react-native';

import type { Book } from '../../api/books';
import { BookCard } from './BookCard';

const book: Book = { uuid: 'b1', title: 'Nour', author: 'Rado' };

test.each<[Partial<Book>, string, string[]]>([
  [{}, 'Nour par Rado. Disponible.', ['Disponible', '0 revue', '0']],
  [{ copies_available_count: 0, is_available: true }, 'Nour par Rado. Emprunté.', ['Emprunté']],
  [{ copies_available_count: '3', is_available: 0 }, 'Nour par Rado. Disponible.', ['3 dispo.']],
  [{ copies_available_count: 'abc', is_available: 0 }, 'Nour par Rado. Emprunté.', ['Emprunté']],
  [{ copies_available_count: 1 }, 'Nour par Rado. Disponible.', ['Disponible']],
  [{ withdrawal_status: 'withdrawn' }, 'Nour par Rado. Retiré.', ['Retiré']],
  [{ withdrawal_status: 'lost' }, 'Nour par Rado. Perdu.', ['Perdu']],
  [{ withdrawal_status: 'damaged' }, 'Nour par Rado. Endommagé.', ['Endommagé']],
  [
    { author: null, average_rating: 4.25, distanceKm: 2.5, depot_name: 'Relais' },
    'Nour par Auteur inconnu. Disponible. À 2.5 km. Noté 4.3 sur 5.',
    ['Disponible', 'Auteur inconnu', '4.3', 'Relais · 2.5'],
  ],
  [{ distance: '3,3 km' }, 'Nour par Rado. Disponible. À 3,3 km.', ['Disponible', '3,3 km']],
  [
    { review_count: 1, reviews_count: 9, wishlist_count: 7, distance: 0 },
    'Nour par Rado. Disponible. À 0 km.',
    ['Disponible', '1 revue', '7', '0'],
  ],
])('%j is spoken "%s" and shows %j', (fields, spoken, texts) => {
  render(<BookCard book={{ ...book, ...fields }} />);
  screen.getByRole('button', { name: spoken });
  for (const text of texts) expect(screen.getAllByText(text)).not.toHaveLength(0);
  expect(screen.queryByText('Disponible') !== null).toBe(texts.includes('Disponible'));
});

test('each of its buttons does one thing', () => {
  const done: string[] = [];
  const card = (description: string) => (
    <BookCard
      book={{ ...book, description }}
      onPress={() => done.push('open')}
      onShowSummary={({ uuid }) => done.push(`summary of ${uuid}`)}
      showWishlist
      onToggleWishlist={(uuid) => done.push(`wish ${uuid}`)}
    />
  );
  const { rerender } = render(card('Un village.'));
  fireEvent.press(screen.getByRole('button', { name: 'Ajouter Nour à la wishlist' }));
  fireEvent.press(screen.getByRole('button', { name: 'Voir le résumé de Nour' }));
  fireEvent.press(screen.getByRole('button', { name: /^Nour par/ }));
  rerender(card('  '));
  fireEvent.press(screen.getByRole('button', { name: 'Voir les détails de Nour' }));
  expect(done).toEqual(['wish b1', 'summary of b1', 'open', 'open']);
});
