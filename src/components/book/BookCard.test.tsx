import { fireEvent, render, screen } from '@testing-library/react-native';

import type { Book } from '../../api/books';
import { reads } from '../../testing/reads';
import { BookCard } from './BookCard';

const book: Book = { uuid: 'b1', title: 'Nour', author: 'Rado' };

test.each<[Partial<Book>, string, string]>([
  [{}, 'Nour par Rado. Disponible.', 'Nour | Rado | Disponible | 0 revue | 0 | Détails'],
  [
    { copies_available_count: 0, is_available: true },
    'Nour par Rado. Emprunté.',
    'Nour | Rado | Emprunté | 0 revue | 0 | Détails',
  ],
  [
    { copies_available_count: '3', is_available: 0 },
    'Nour par Rado. Disponible.',
    'Nour | Rado | 3 dispo. | 0 revue | 0 | Détails',
  ],
  [
    { copies_available_count: 'abc', is_available: 0 },
    'Nour par Rado. Emprunté.',
    'Nour | Rado | Emprunté | 0 revue | 0 | Détails',
  ],
  [
    { copies_available_count: 1 },
    'Nour par Rado. Disponible.',
    'Nour | Rado | Disponible | 0 revue | 0 | Détails',
  ],
  [
    { withdrawal_status: 'withdrawn' },
    'Nour par Rado. Retiré.',
    'Nour | Rado | Retiré | 0 revue | 0 | Détails',
  ],
  [
    { withdrawal_status: 'lost' },
    'Nour par Rado. Perdu.',
    'Nour | Rado | Perdu | 0 revue | 0 | Détails',
  ],
  [
    { withdrawal_status: 'damaged' },
    'Nour par Rado. Endommagé.',
    'Nour | Rado | Endommagé | 0 revue | 0 | Détails',
  ],
  [
    { author: null, average_rating: 4.25, distanceKm: 2.5, depot_name: 'Relais' },
    'Nour par Auteur inconnu. Disponible. À 2.5 km. Noté 4.3 sur 5.',
    'Nour | Auteur inconnu | Disponible | Relais · 2.5 | 4.3 | 0 revue | 0 | Détails',
  ],
  [
    { distance: '3,3 km', reviews_count: 2 },
    'Nour par Rado. Disponible. À 3,3 km.',
    'Nour | Rado | Disponible | 3,3 km | 2 revues | 0 | Détails',
  ],
  [
    { review_count: 1, reviews_count: 9, wishlist_count: 7, distance: 0 },
    'Nour par Rado. Disponible. À 0 km.',
    'Nour | Rado | Disponible | 0 | 1 revue | 7 | Détails',
  ],
])('%j is spoken "%s" and reads "%s"', (fields, spoken, texts) => {
  render(<BookCard book={{ ...book, ...fields }} />);
  screen.getByRole('button', { name: spoken });
  reads(texts);
});

test('each of its buttons does one thing', () => {
  const done: string[] = [];
  const card = (description: string, isWished = false) => (
    <BookCard
      book={{ ...book, description }}
      onPress={() => done.push('open')}
      onShowSummary={({ uuid }) => done.push(`summary of ${uuid}`)}
      showWishlist
      wishlistHas={isWished}
      onToggleWishlist={(uuid) => done.push(`wish ${uuid}`)}
    />
  );
  const { rerender } = render(card('Un village.'));
  fireEvent.press(screen.getByRole('button', { name: 'Ajouter Nour à la wishlist' }));
  fireEvent.press(screen.getByRole('button', { name: 'Voir le résumé de Nour' }));
  fireEvent.press(screen.getByRole('button', { name: /^Nour par/ }));
  rerender(card('  ', true));
  fireEvent.press(screen.getByRole('button', { name: 'Voir les détails de Nour' }));
  fireEvent.press(screen.getByRole('button', { name: 'Retirer Nour de la wishlist' }));
  expect(done).toEqual(['wish b1', 'summary of b1', 'open', 'open', 'wish b1']);
});
