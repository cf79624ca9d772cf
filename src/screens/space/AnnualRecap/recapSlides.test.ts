import type { YearRecap } from '../../../api/reading';
import { shareTextOf, slidesOf } from './recapSlides';

const goal = { target_books: 20, books_read: 3, progress_pct: 15, projected_total: 9 };

/** What the slide under `kicker` tells of a year with one book and the given facts. */
const told = (kicker: string, facts: YearRecap) =>
  slidesOf({ total_books: 1, ...facts, year: 2025 }).find((slide) => slide.kicker === kicker);

test.each<[kicker: string, facts: YearRecap, slide: object | undefined]>([
  ['2025 en chiffres', {}, { title: '1', subtitle: 'livre lu' }],
  [
    '2025 en chiffres',
    { total_books: 3 },
    { detail: 'Soit environ 0.3 livres par mois en moyenne' },
  ],
  ['Votre genre favori', { top_genres: [{ genre: 'Roman', count: 2 }] }, { detail: '' }],
  [
    'Votre genre favori',
    {
      top_genres: ['Roman', 'Art', 'Droit', 'Voyage', 'Santé'].map((genre) => ({
        genre,
        count: 3,
      })),
    },
    {
      title: 'Roman',
      subtitle: '3 livres dans cette catégorie',
      detail: 'Art (3) · Droit (3) · Voyage (3)',
    },
  ],
  [
    'Auteur le plus lu',
    { top_author: { name: 'Hugo', count: 1 } },
    { title: 'Hugo', subtitle: '1 livre de cet auteur' },
  ],
  [
    'Votre mois le plus actif',
    { most_active_month: { month: 8, count: 2 } },
    {
      title: 'Août',
      subtitle: '2 livres rendus ce mois-là',
    },
  ],
  [
    'Votre mois le plus actif',
    { most_active_month: { month: 13, count: 1 } },
    { title: 'Mois 13' },
  ],
  ['Votre rythme', { monthly_counts: [{ month: 1, count: 0 }] }, undefined],
  [
    'Votre rythme',
    { monthly_counts: [{ month: 1, count: 2 }] },
    { title: '1 mois actif', subtitle: 'sur 12 en 2025' },
  ],
  ['Votre plus longue série', { longest_streak: 1 }, { title: '1 jour', detail: undefined }],
  ['Votre plus longue série', { longest_streak: 30 }, { detail: 'Impressionnant !' }],
  [
    'Badges débloqués',
    { badges_unlocked: [{ name: 'Soleil' }], total_xp_earned: 5 },
    {
      subtitle: 'badge · 5 XP',
      detail: '- Soleil',
    },
  ],
  ['Votre note moyenne', { avg_rating_given: 0 }, undefined],
  ['Votre note moyenne', { avg_rating_given: 4.5 }, { title: '4.5/5' }],
  [
    "Premier livre de l'année",
    { first_book: { title: 'Zadig', author: 'Voltaire' }, last_book: { title: 'Ny' } },
    { title: 'Zadig', subtitle: 'de Voltaire', detail: 'Dernier : « Ny »' },
  ],
  [
    "Premier livre de l'année",
    { first_book: { title: 'Ny' }, last_book: { title: 'Ny' } },
    {
      subtitle: undefined,
      detail: undefined,
    },
  ],
  [
    'Objectif annuel',
    { goal_progress: goal },
    { title: '15%', subtitle: '3 / 20 livres', detail: 'À ce rythme : 9 livres projetés' },
  ],
  ['Objectif annuel', { goal_progress: { ...goal, target_books: 0 } }, undefined],
])('%s: %j', (kicker, facts, slide) => {
  if (slide) expect(told(kicker, facts)).toMatchObject(slide);
  else expect(told(kicker, facts)).toBeUndefined();
});

test('a year without books is told in one slide, and can be shared', () => {
  expect(slidesOf({ year: 2024, total_books: 0 })).toHaveLength(1);
  expect(shareTextOf({ year: 2024 })[0]).toBe(
    'Mon année Tezi Varandel 2024 : 0 livre lu. Rejoignez la communauté !',
  );
});

test('the message names what there is', () => {
  const badge = { name: 'Soleil' };
  expect(
    shareTextOf({
      year: 2025,
      total_books: 2,
      top_genres: [{ genre: 'Roman', count: 2 }],
      top_author: { name: 'Hugo', count: 1 },
      badges_unlocked: [badge, badge],
    }),
  ).toEqual([
    'Mon année Tezi Varandel 2025 : 2 livres lus, genre favori : Roman, auteur favori : Hugo, 2 badges débloqués. Rejoignez la communauté !',
    'Mon récap Tezi 2025',
  ]);
});
