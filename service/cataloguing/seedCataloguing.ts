/*
 * Supplies the first wishlist entries and cataloguing requests of the demo. The wishlist comes
 * first in the reasoning: the request from the wishlist copies its book and id from the entry
 * marked as converted, so the two tables agree. Dates are counted back from the moment of the
 * call.
 */
import { daysAgo, uuidOf } from '../demoValues';
import type { StoredCatalogRequest, StoredSearchMiss } from './cataloguing';

/**
 * Newest first, the order that adding an entry keeps. The open entry leaves out the optional book
 * facts; the other shows the state after a conversion, with `converted` true and `status` pending.
 */
export const seedSearchMisses = (): StoredSearchMiss[] => [
  {
    id: 3,
    memberId: 1,
    query: 'manuel de piano débutant',
    isbn: null,
    status: null,
    converted: false,
    created_at: daysAgo(0.1),
  },
  {
    id: 2,
    memberId: 1,
    query: 'tolstoi',
    title: 'Anna Karénine',
    author: 'Léon Tolstoï',
    description:
      'Une femme quitte tout pour un officier ; un propriétaire, lui, apprend à faucher.',
    publisher: 'Le Messager russe',
    published_date: '1877',
    isbn: '9782999800083',
    cover_url: '/uploads/covers/outside-10.svg',
    status: 'pending',
    converted: true,
    created_at: daysAgo(12),
  },
];

export function seedCatalogRequests(): StoredCatalogRequest[] {
  // A fresh list, of which only the values are used. It finds entry 2, made 12 days ago, and the
  // request below is dated 11 days ago, so it follows the wish. The second request comes from a
  // declared loan instead: it fills `loan` and has no `searchMissId`.
  const wish = seedSearchMisses().find(({ converted }) => converted);
  return [
    {
      uuid: uuidOf('5', 1),
      memberId: 1,
      source: 'wishlist',
      status: 'pending',
      book: {
        title: wish?.title ?? '',
        author: wish?.author,
        isbn: wish?.isbn,
        publisher: wish?.publisher,
        description: wish?.description,
        cover_url: wish?.cover_url,
        published_year: 1877,
      },
      loan: null,
      notes: null,
      searchMissId: wish?.id ?? null,
      created_at: daysAgo(11),
    },
    {
      uuid: uuidOf('5', 2),
      memberId: 2,
      source: 'declared_loan',
      status: 'pending',
      book: {
        title: 'Dictionnaire des proverbes malgaches',
        author: 'J. A. Houlder',
        publisher: 'Imprimerie luthérienne',
        published_year: 1960,
      },
      loan: {
        original_lender_name: 'Tahina Rakotomavo',
        original_lender_contact: null,
        expected_return_date: null,
        return_destination_type: 'unknown',
        condition_state: 'Usé',
      },
      notes: null,
      searchMissId: null,
      created_at: daysAgo(2),
    },
  ];
}
