import { DAY } from '../utils/durations';
import { pickDaily } from '../utils/pickDaily';

export interface ContextualBanner {
  id: string;
  emoji: string;
  title: string;
  body: string;
  tone: 'green' | 'amber' | 'brand';
  cta: { label: string; action: 'catalogue' | 'annual-recap' };
}

type Occasion = Omit<ContextualBanner, 'body'> & { bodies: readonly [string, ...string[]] };

/** Follows the lunar calendar. Add each year's date when it is known. */
export const MALAGASY_NEW_YEAR_DATES: Record<number, string> = {
  2024: '2024-03-11',
  2025: '2025-03-30',
  2026: '2026-03-19',
};

function isNearMalagasyNewYear(today: Date): boolean {
  const [year = 0, month = 0, day] = (MALAGASY_NEW_YEAR_DATES[today.getFullYear()] ?? '')
    .split('-')
    .map(Number);
  if (!day) return false;
  const midnight = new Date(today.getFullYear(), today.getMonth(), today.getDate());
  const days = (midnight.getTime() - new Date(year, month - 1, day).getTime()) / DAY;
  return Math.abs(Math.round(days)) <= 2;
}

const explore = { label: 'Explorer le catalogue', action: 'catalogue' } as const;
const seeNews = { label: 'Voir les nouveautés', action: 'catalogue' } as const;
const findIdeas = { label: 'Idées de lecture', action: 'catalogue' } as const;
const setGoal = { label: 'Définir mon objectif', action: 'annual-recap' } as const;

/** The first match counts. Days are month and day as one number: 1224 is 24 December. */
const OCCASIONS: [covers: (day: number, today: Date) => boolean, occasion: Occasion][] = [
  [
    (_, today) => isNearMalagasyNewYear(today),
    {
      id: 'alahamady-be',
      emoji: '🌕',
      title: 'Taombaovao Malagasy — Nouvel An malgache',
      bodies: [
        "Une année neuve, et des histoires d'ici à partager.",
        'Fêtez le Nouvel An avec un auteur malgache.',
        'Que cette année vous apporte de belles lectures.',
      ],
      tone: 'green',
      cta: explore,
    },
  ],
  [
    (day) => day >= 624 && day <= 626,
    {
      id: 'independance-mg',
      emoji: '🇲🇬',
      title: "Fête de l'Indépendance",
      bodies: [
        "L'histoire du pays se lit aussi en famille.",
        'Un livre malgache pour un jour de fête ?',
      ],
      tone: 'green',
      cta: seeNews,
    },
  ],
  [
    (day) => day >= 801 && day <= 1015,
    {
      id: 'rentree',
      emoji: '🍂',
      title: "C'est la rentrée littéraire",
      bodies: [
        'De nouveaux titres arrivent sur les étagères.',
        'Quel livre ouvrira votre rentrée ?',
        'Les nouveautés attendent leurs premiers lecteurs.',
      ],
      tone: 'amber',
      cta: seeNews,
    },
  ],
  [
    (day) => day === 1224 || day === 1225,
    {
      id: 'noel',
      emoji: '🎄',
      title: 'Joyeux Noël',
      bodies: [
        'Un livre prêté est un cadeau qui voyage.',
        'Une histoire à lire ensemble, ce soir ?',
        'Douces fêtes, et de belles pages.',
      ],
      tone: 'amber',
      cta: findIdeas,
    },
  ],
  [
    (day) => day === 1231 || day === 101,
    {
      id: 'nouvel-an',
      emoji: '🎆',
      title: 'Bonne année !',
      bodies: [
        "Combien de livres vous tenteraient d'ici l'an prochain ?",
        'Une année de lecture commence.',
        'Choisissez un objectif qui vous fait plaisir.',
      ],
      tone: 'brand',
      cta: setGoal,
    },
  ],
  [
    (day) => day >= 1215 && day <= 1230,
    {
      id: 'fetes',
      emoji: '✨',
      title: 'Période des fêtes',
      bodies: [
        'Le bon moment pour un roman au long cours.',
        'Faites une place aux livres entre deux repas.',
        'Quelques idées pour les jours de repos.',
      ],
      tone: 'amber',
      cta: findIdeas,
    },
  ],
  [
    (day) => day >= 301 && day <= 531,
    {
      id: 'printemps',
      emoji: '🌱',
      title: 'Le printemps des lecteurs',
      bodies: [
        'Laissez éclore une envie de lecture.',
        'Un livre nouveau pour une saison nouvelle.',
      ],
      tone: 'green',
      cta: explore,
    },
  ],
  [
    (day) => day >= 102 && day <= 120,
    {
      id: 'janvier',
      emoji: '📅',
      title: 'Une nouvelle année de lecture',
      bodies: ['Fixez votre cap, un livre à la fois.', "Un objectif, même petit, donne de l'élan."],
      tone: 'brand',
      cta: setGoal,
    },
  ],
];

const bannerOf = ({ bodies, ...banner }: Occasion, today: Date): ContextualBanner => ({
  ...banner,
  body: pickDaily(bodies, today),
});

export function detectSeasonal(today: Date): ContextualBanner | null {
  const day = (today.getMonth() + 1) * 100 + today.getDate();
  const found = OCCASIONS.find(([covers]) => covers(day, today));
  return found ? bannerOf(found[1], today) : null;
}

export function detectAccountAnniversary(
  joinedAt: string | null | undefined,
  today: Date,
): { years: number; isToday: true } | null {
  const joined = new Date(joinedAt || NaN);
  const years = today.getFullYear() - joined.getFullYear();
  const isDay = joined.getMonth() === today.getMonth() && joined.getDate() === today.getDate();
  return isDay && years > 0 ? { years, isToday: true } : null;
}

export function buildContextualBanner({
  joinedAt,
  now,
}: {
  joinedAt?: string | null;
  now: Date;
}): ContextualBanner | null {
  const anniversary = detectAccountAnniversary(joinedAt, now);
  if (!anniversary) return detectSeasonal(now);
  const { years } = anniversary;
  return bannerOf(
    {
      id: 'anniversary',
      emoji: '🎂',
      title:
        years === 1
          ? 'Vous nous avez rejoints il y a 1 an !'
          : `${years} ans déjà que vous lisez avec nous`,
      bodies: [
        'Merci de faire voyager les livres.',
        'Merci pour toutes ces pages partagées.',
        "Merci d'être des nôtres.",
      ],
      tone: 'amber',
      cta: { label: 'Voir mon récap', action: 'annual-recap' },
    },
    now,
  );
}

/** "Soa et Haja lisent en ce moment", or null when no friend has a name. */
export function buildFriendsReadingNow<Friend extends { name?: string | null }>(
  friends: Friend[] | null | undefined,
  now: Date,
): { count: number; label: string; friends: Friend[] } | null {
  const names = (friends ?? []).flatMap(({ name }) => name?.trim().split(/\s+/)[0] || []);
  if (!friends || names.length === 0) return null;
  const count = friends.length;
  const shown = names.slice(0, count > 3 ? 2 : 3);
  const isEvening = now.getHours() >= 21 || now.getHours() < 6;
  const label = readingLabel(shown, count - shown.length) + (isEvening ? ' — lecture du soir' : '');
  return { count, label, friends };
}

function readingLabel(names: string[], others: number): string {
  if (others > 0) {
    return `${names.join(', ')} et ${others} autre${others > 1 ? 's' : ''} lisent en ce moment`;
  }
  const [first, second, third] = names;
  if (third) return `${first}, ${second} et ${third} lisent là`;
  return second ? `${first} et ${second} lisent en ce moment` : `${first} est en train de lire`;
}
