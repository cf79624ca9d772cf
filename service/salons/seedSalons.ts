import type { Title } from '../books/books';
import { chance, daysAgo, pick, uuidOf } from '../demoValues';
import type { SalonTables, StoredSalon, StoredSalonMessage } from './salons';

const salonUuid = (id: number) => uuidOf('5a', id);
const messageUuid = (id: number) => uuidOf('5b', id);

/** The first member is invited to one salon, and somebody asks to join the other, which is hers. */
export const READERS_SALON = { uuid: salonUuid(1), name: 'Le café des lecteurs' };
export const INVITING_SALON = { uuid: salonUuid(3), name: 'Les classiques du soir' };
export const WANTED_SALON = { uuid: salonUuid(2), name: 'Chez Miora' };

type Draft = Partial<StoredSalon> & Pick<StoredSalon, 'name' | 'theme' | 'creatorId'>;

/** One salon for each state that the first member can see: moderator, member, invited, stranger … */
const DRAFTS: Draft[] = [
  {
    name: 'Le café des lecteurs',
    theme: 'Un roman par mois',
    description: 'On lit ensemble, on en parle quand on veut.',
    creatorId: 2,
    roles: new Map([
      [2, 'moderator'],
      [3, 'moderator'],
      [1, 'member'],
      [4, 'member'],
      [25, 'member'],
      [26, 'member'],
    ]),
  },
  {
    ...WANTED_SALON,
    theme: 'Poésie malgache',
    creatorId: 1,
    isPrivate: true,
    roles: new Map([
      [1, 'moderator'],
      [2, 'member'],
      [27, 'member'],
    ]),
  },
  {
    ...INVITING_SALON,
    theme: 'Dix-neuvième siècle',
    creatorId: 2,
    isPrivate: true,
    invitations: new Map([[1, 'pending']]),
  },
  {
    name: 'Cercle des traducteurs',
    theme: 'Du malgache au français',
    creatorId: 4,
    isPrivate: true,
  },
  {
    name: 'Été 2026',
    theme: 'Lectures de plage',
    creatorId: 2,
    isArchived: true,
    roles: new Map([
      [2, 'moderator'],
      [1, 'member'],
    ]),
  },
  {
    name: 'Sans livre pour le moment',
    theme: 'On cherche le prochain',
    creatorId: 3,
    roles: new Map([
      [3, 'moderator'],
      [1, 'member'],
      [28, 'member'],
    ]),
  },
];

const THEMES = [
  'Policier',
  'Jeunesse',
  'Science-fiction',
  'Histoire',
  'Cuisine',
  'Voyage',
  'Essais',
];
const TOWNS = ['Analakely', 'Isoraka', 'Ivandry', 'Antsirabe', 'Mahajanga'];

const others = Array.from({ length: 19 }, (_, index): Draft => ({
  name: `${THEMES[index % THEMES.length]} à ${TOWNS[index % TOWNS.length]}`,
  theme: `${THEMES[index % THEMES.length]}, sans se presser`,
  creatorId: 25 + index,
}));

export const seedSalons = (titles: Title[]): StoredSalon[] =>
  [...DRAFTS, ...others].map((draft, index) => ({
    uuid: salonUuid(index + 1),
    description: '',
    isPrivate: false,
    isArchived: false,
    created_at: daysAgo(200 - 5 * index),
    readAt: new Map([[1, daysAgo(1)]]),
    tags: [],
    ...draft,
    // Copies, or a reset of the demo would keep the members who joined meanwhile.
    roles: new Map(draft.roles ?? [[draft.creatorId, 'moderator']]),
    invitations: new Map(draft.invitations),
    excluded: new Set(),
    book: index === 0 && titles[0] ? { uuid: titles[0].uuid, milestone: 'Chapitre 12' } : null,
  }));

const WORDS = [
  "J'en suis à la moitié, quelle écriture !",
  'Le début est lent, tenez bon.',
  'Quelqu’un a une autre traduction ?',
  'La scène du marché m’a fait penser à Analakely.',
  'Je le relis pour la troisième fois.',
  'Je n’ai pas aimé la fin, et vous ?',
  'On se retrouve samedi pour en parler ?',
];
const WRITERS = [1, 2, 3, 4, 25, 26];

/** The number of a message, and of the one that it answers: a thread three deep. */
const ANSWERED = new Map([
  [56, 52],
  [57, 52],
  [58, 57],
  [59, 58],
  [60, 52],
  [62, 52],
]);

/** More messages than the app loads at once, and an old pinned one among them. */
const talk = (): StoredSalonMessage[] =>
  Array.from({ length: 70 }, (_, index) => ({
    uuid: messageUuid(index + 1),
    salonUuid: salonUuid(1),
    memberId: pick(WRITERS, index, 3),
    content: pick(WORDS, index, 5),
    created_at: daysAgo((70 - index) * 0.35 + chance(index) * 0.2),
    reactions:
      index % 9 === 0
        ? [
            { memberId: 2, emoji: '👍' },
            { memberId: 1, emoji: '👍' },
          ]
        : [],
    isPinned: index === 3 || index === 62,
    isEdited: index === 60,
    replyToUuid: ANSWERED.has(index + 1) ? messageUuid(ANSWERED.get(index + 1)!) : null,
  }));

export function seedTalk(salons: StoredSalon[], titles: Title[]): Omit<SalonTables, 'salons'> {
  const row = (id: number, memberId: number, days: number) => ({
    uuid: uuidOf('5c', id),
    salonUuid: salonUuid(1),
    memberId,
    created_at: daysAgo(days),
  });
  const book = titles[0]?.uuid ?? '';
  const poll = { isMultiple: false, isClosed: false };
  const milestone = row(11, 2, 20);
  const greetings = salons.slice(1).map((salon, index): StoredSalonMessage => ({
    uuid: messageUuid(101 + index),
    salonUuid: salon.uuid,
    memberId: salon.creatorId,
    content: `Bienvenue dans « ${salon.name} » !`,
    created_at: daysAgo(30 + index),
    reactions: [],
  }));
  return {
    salonMessages: [...talk(), ...greetings],
    salonPolls: [
      {
        ...row(1, 2, 2),
        ...poll,
        question: 'Quel jour pour se retrouver ?',
        options: ['Samedi', 'Dimanche'],
        votes: [
          { memberId: 1, optionIndex: 0 },
          { memberId: 3, optionIndex: 0 },
          { memberId: 4, optionIndex: 1 },
        ],
      },
      {
        ...row(2, 3, 5),
        ...poll,
        isMultiple: true,
        question: 'Que lire ensuite ?',
        options: ['Un policier', 'Un classique', 'De la poésie'],
        votes: [
          { memberId: 2, optionIndex: 1 },
          { memberId: 2, optionIndex: 2 },
        ],
      },
      {
        ...row(3, 2, 40),
        ...poll,
        isClosed: true,
        question: 'Le livre de ce mois-ci ?',
        options: ['Celui-ci', 'Un autre'],
        votes: [{ memberId: 2, optionIndex: 0 }],
      },
    ],
    salonQuotes: [
      {
        ...row(4, 1, 3),
        text: 'On ne voyage jamais seul avec un livre.',
        page: '42',
        bookUuid: book,
      },
      { ...row(5, 4, 6), text: 'Lire, c’est déjà répondre.' },
    ],
    salonRatings: [
      { ...row(6, 2, 4), bookUuid: book, rating: 5, review: 'Je l’ai offert deux fois.' },
      { ...row(7, 3, 8), bookUuid: book, rating: 4 },
    ],
    salonDates: [
      { ...milestone, kind: 'milestone', title: 'Première partie', date: daysAgo(-5).slice(0, 10) },
      { ...row(12, 2, 20), kind: 'milestone', title: 'La fin', date: daysAgo(-20).slice(0, 10) },
      {
        ...row(13, 2, 10),
        kind: 'event',
        title: 'Rencontre au café',
        description: 'Apportez votre exemplaire.',
        date: daysAgo(-6).slice(0, 10),
        milestoneUuid: milestone.uuid,
      },
      { ...row(14, 3, 9), kind: 'event', title: 'Échange de livres', date: null },
    ],
  };
}
