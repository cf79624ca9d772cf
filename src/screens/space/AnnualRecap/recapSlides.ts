import type { MonthlyCount, YearRecap } from '../../../api/reading';
import { counted } from '../../../utils/counted';

export interface RecapSlide {
  kicker: string;
  title: string;
  subtitle?: string;
  detail?: string;
  months?: MonthlyCount[];
}

const MONTHS = [
  'Janvier',
  'Février',
  'Mars',
  'Avril',
  'Mai',
  'Juin',
  'Juillet',
  'Août',
  'Septembre',
  'Octobre',
  'Novembre',
  'Décembre',
];
const SHOWN_BADGES = 3;
const LONG_STREAK = 30;

export type RecapOfYear = YearRecap & { year: number };

export function slidesOf(recap: RecapOfYear): RecapSlide[] {
  const { year, total_books: total = 0 } = recap;
  if (total === 0) {
    return [
      {
        kicker: String(year),
        title: 'Aucune activité',
        subtitle: `Pas de livre rendu en ${year}.`,
        detail: 'Cette année peut être la vôtre ! Empruntez un livre pour démarrer votre parcours.',
      },
    ];
  }
  return [
    {
      kicker: `${year} en chiffres`,
      title: String(total),
      subtitle: total > 1 ? 'livres lus' : 'livre lu',
      detail: `Soit environ ${(total / 12).toFixed(1)} livres par mois en moyenne`,
    },
    ...tastes(recap),
    ...rhythm(recap),
    ...rewards(recap),
    ...books(recap),
    {
      kicker: "Merci d'avoir lu avec nous",
      title: 'Partagez votre récap',
      subtitle: 'Montrez à vos amis ce que vous avez accompli cette année',
    },
  ];
}

function tastes({ top_genres: genres, top_author: author }: YearRecap): RecapSlide[] {
  const [favourite, ...others] = genres ?? [];
  const slides: RecapSlide[] = [];
  if (favourite?.genre) {
    slides.push({
      kicker: 'Votre genre favori',
      title: favourite.genre,
      subtitle: `${counted(favourite.count, 'livre')} dans cette catégorie`,
      detail: others
        .slice(0, 3)
        .map(({ genre, count }) => `${genre} (${count})`)
        .join(' · '),
    });
  }
  if (author?.name) {
    slides.push({
      kicker: 'Auteur le plus lu',
      title: author.name,
      subtitle: `${counted(author.count, 'livre')} de cet auteur`,
    });
  }
  return slides;
}

function rhythm(recap: RecapOfYear): RecapSlide[] {
  const { most_active_month: best, monthly_counts: months, longest_streak: streak = 0 } = recap;
  const active = (months ?? []).filter(({ count }) => count > 0).length;
  const slides: RecapSlide[] = [];
  if (best) {
    slides.push({
      kicker: 'Votre mois le plus actif',
      title: MONTHS[best.month - 1] ?? `Mois ${best.month}`,
      subtitle: `${counted(best.count, 'livre rendu')} ce mois-là`,
    });
  }
  if (months && active > 0) {
    slides.push({
      kicker: 'Votre rythme',
      title: `${active} mois ${active > 1 ? 'actifs' : 'actif'}`,
      subtitle: `sur 12 en ${recap.year}`,
      months,
    });
  }
  if (streak > 0) {
    slides.push({
      kicker: 'Votre plus longue série',
      title: counted(streak, 'jour'),
      subtitle: 'de lecture consécutive',
      detail: streak >= LONG_STREAK ? 'Impressionnant !' : undefined,
    });
  }
  return slides;
}

function rewards(recap: YearRecap): RecapSlide[] {
  const {
    badges_unlocked: badges,
    total_xp_earned: experience = 0,
    avg_rating_given: rating,
  } = recap;
  const slides: RecapSlide[] = [];
  if (badges?.length) {
    slides.push({
      kicker: 'Badges débloqués',
      title: String(badges.length),
      subtitle: `${badges.length > 1 ? 'badges' : 'badge'} · ${experience} XP`,
      detail: badges
        .slice(0, SHOWN_BADGES)
        .map(({ name }) => `- ${name}`)
        .join('\n'),
    });
  }
  if (rating) {
    slides.push({
      kicker: 'Votre note moyenne',
      title: `${rating}/5`,
      subtitle: 'Note moyenne donnée aux livres',
    });
  }
  return slides;
}

function books(recap: YearRecap): RecapSlide[] {
  const { first_book: first, last_book: last, goal_progress: goal } = recap;
  const slides: RecapSlide[] = [];
  if (first?.title) {
    slides.push({
      kicker: "Premier livre de l'année",
      title: first.title,
      subtitle: first.author ? `de ${first.author}` : undefined,
      detail: last && last.title !== first.title ? `Dernier : « ${last.title} »` : undefined,
    });
  }
  if (goal?.target_books) {
    slides.push({
      kicker: 'Objectif annuel',
      title: `${goal.progress_pct ?? 0}%`,
      subtitle: `${goal.books_read ?? 0} / ${goal.target_books} livres`,
      detail: goal.on_track
        ? '✓ Vous êtes sur la bonne voie !'
        : `À ce rythme : ${goal.projected_total ?? 0} livres projetés`,
    });
  }
  return slides;
}

export function shareTextOf(recap: RecapOfYear): [message: string, title: string] {
  const { year } = recap;
  const genre = recap.top_genres?.[0]?.genre;
  const author = recap.top_author?.name;
  const badges = recap.badges_unlocked?.length ?? 0;
  const parts = [
    `Mon année Tezi Varandel ${year} : ${counted(recap.total_books ?? 0, 'livre lu')}`,
    genre && `genre favori : ${genre}`,
    author && `auteur favori : ${author}`,
    badges > 0 && counted(badges, 'badge débloqué'),
  ];
  return [
    `${parts.filter(Boolean).join(', ')}. Rejoignez la communauté !`,
    `Mon récap Tezi ${year}`,
  ];
}
