/*
 * Builds the demo's living books and their sessions from one list of stories. A story's place in
 * STORIES, counted from 1, gives its book's uuid through keyOf, and the sessions name their books
 * by the same number, so the two lists fit together without looking each other up. Both are made
 * anew on each call, with session times counted from the present day.
 */
import { DAY } from '../../src/utils/durations';
import { uuidOf } from '../demoValues';
import type { StoredLivingBook, StoredSession } from './livingBooks';
import { inMadagascar } from './sessionTime';

/**
 * Tags are one string parted by a comma and a space, which seedLivingBooks splits on exactly that.
 * A story without a description is stored with null.
 */
type Story = [ownerId: number, title: string, tags: string, description?: string];

/**
 * The order matters: the sessions written out in seedSessions name books 1, 3 and 4 by position,
 * and the last story is the one closed to booking. Add new stories before the last one and after
 * the fourth to keep both.
 */
const STORIES: Story[] = [
  [
    2,
    'Dix ans de pêche à Morondava',
    'mer, traditions, métiers',
    'Je suis parti à vingt ans sur la pirogue de mon oncle, sans savoir nager. Je vous raconte les nuits sans lune, les chants qui tiennent éveillé et le jour où la mer nous a rendu notre filet.',
  ],
  [
    4,
    'Apprendre à lire à ma mère',
    'lecture, famille, école, transmission',
    'Elle m’avait inscrit à l’école en cachette. Trente-cinq ans plus tard, je lui ai appris ses lettres, une page par soir.',
  ],
  [
    3,
    'Vingt ans derrière un étal',
    'métiers, ville',
    'Ce que les gens achètent dit beaucoup d’eux. Ce qu’ils marchandent, davantage encore.',
  ],
  [
    13,
    'Du bureau aux abeilles',
    'nature, nouveau départ',
    'Deux ruches sur un toit, puis quarante dans la forêt. Et beaucoup de piqûres entre les deux.',
  ],
  [5, 'Traverser la grande île à vélo', 'voyage, sport'],
  [25, 'Grandir au bord du canal des Pangalanes', 'enfance, eau'],
  [26, 'Le métier d’accordeur de valiha', 'musique, métiers, traditions'],
  [27, 'Sage-femme de nuit pendant trente ans', 'santé, métiers'],
  [28, 'Revenir au pays après quinze ans d’absence', 'voyage, famille'],
  [29, 'Ma grand-mère et le tissage de la soie', 'traditions, famille'],
  [30, 'Conduire un taxi-brousse de nuit', 'voyage, métiers'],
  [31, 'Vivre avec un seul poumon', 'santé, courage'],
  [32, 'Institutrice dans un village sans route', 'école, transmission'],
  [33, 'Comment j’ai appris la langue des signes', 'rencontres, langues'],
  [34, 'Élever seul trois filles', 'famille'],
  [35, 'Le cyclone qui a emporté notre maison', 'courage, nature'],
  [36, 'Cuisinier sur un bateau de commerce', 'mer, cuisine'],
  [37, 'De l’orphelinat au barreau', 'justice, courage'],
  [38, 'Replanter une forêt, arbre après arbre', 'nature'],
  [39, 'Soixante ans d’amour et de lettres', 'amour, écriture'],
  [40, 'Guide chez les lémuriens', 'nature, métiers'],
  [41, 'Mon premier marathon à cinquante-cinq ans', 'sport, courage'],
  [42, 'Luthier par accident', 'musique, métiers'],
  [43, 'Une année sans téléphone', 'silence'],
];

const keyOf = (number: number) => uuidOf('7b', number);

/**
 * Stories at even indexes get two slots, the others none. Each index owns the pair 2 * index and 2
 * * index + 1, so slot uuids never meet: index 2 takes 4 and 5. The second slot has no hours, only
 * a day.
 */
export const seedLivingBooks = (): StoredLivingBook[] =>
  STORIES.map(([ownerId, title, tags, description = null], index) => ({
    uuid: keyOf(index + 1),
    ownerId,
    title,
    description,
    tags: tags.split(', '),
    photo_url: null,
    isOpen: index < STORIES.length - 1,
    slots:
      index % 2 === 0
        ? [
            {
              uuid: uuidOf('7c', 2 * index),
              day: 'Mercredi',
              time_start: '14:00',
              time_end: '15:30',
            },
            {
              uuid: uuidOf('7c', 2 * index + 1),
              day: 'Samedi matin',
              time_start: null,
              time_end: null,
            },
          ]
        : [],
  }));

/** At three in the afternoon in Madagascar, so many days from today. */
const inDays = (days: number) => inMadagascar(Math.floor(Date.now() / DAY + days) * DAY + DAY / 2);

export function seedSessions(): StoredSession[] {
  // Gives a completed meeting in person with no ratings; callers spread it and override what
  // differs. Number 1 gets the token TS-4137.
  const row = (number: number, book: number, readerId: number, days: number): StoredSession => ({
    uuid: uuidOf('7d', number),
    bookUuid: keyOf(book),
    readerId,
    status: 'completed',
    scheduled_at: inDays(days),
    meeting_type: 'in_person',
    meeting_location: 'Bibliothèque d’Analakely',
    notes: null,
    token: `TS-${4100 + 37 * number}`,
    ratings: {},
  });
  // One past session for each book, numbered from 1. The extra sessions start at 101, so the list
  // can grow to 100 stories before uuids clash.
  const held = STORIES.map((_, index) => {
    // Every third session is read by member 6, the others by 44 + index, and none of these owns a
    // book. Index 3 gives reader 6, 18 days ago; index 4 gives reader 48, 21 days ago.
    const session = row(index + 1, index + 1, index % 3 === 0 ? 6 : 44 + index, -9 - 3 * index);
    const stars = { rating: 5 - (index % 3), comment: null };
    // Every fifth session, from index 4 on, is left unrated. Elsewhere both sides hold the same
    // object, so a rating must be replaced whole, not changed in place.
    return { ...session, ratings: index % 5 === 4 ? {} : { book: stars, reader: stars } };
  });
  return [
    ...held,
    { ...row(101, 3, 1, -4), meeting_type: 'phone', meeting_location: null },
    {
      ...row(102, 1, 4, 5),
      status: 'pending',
      notes: 'J’écris une revue sur les métiers de la mer, et j’aimerais entendre les chants.',
    },
    {
      ...row(103, 4, 1, 3),
      status: 'confirmed',
      meeting_type: 'video',
      meeting_location: 'lien envoyé la veille',
    },
  ];
}
