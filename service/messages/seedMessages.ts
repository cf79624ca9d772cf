import { chance, daysAgo, pick, uuidOf } from '../demoValues';
import type { StoredMessage } from './messages';

type Line = [senderId: number, receiverId: number, minutesAgo: number, content: string];

/** The latest messages. The last one is from a newcomer who is no friend. */
const TALK: Line[] = [
  [1, 2, 3000, 'Bonjour Tahina, « Candide » est toujours chez toi ?'],
  [2, 1, 2980, 'Oui ! Je le finis ce soir, il est à toi ensuite.'],
  [1, 2, 2975, 'Merci beaucoup.'],
  [2, 1, 25, "J'ai aussi retrouvé les poèmes de Rabearivelo dont je te parlais."],
  [2, 1, 12, 'Tu passes samedi ?'],
  [3, 2, 600, 'Le relais est fermé lundi, pense à venir avant.'],
  [11, 1, 9000, 'Bonjour, votre revue m’a donné envie de relire Zola.'],
];

const QUESTIONS = [
  'Tu as fini celui de la semaine dernière ?',
  'Je suis au relais demain vers midi, tu y seras ?',
  'Tu me conseilles quoi pour les vacances ?',
  'Il te reste une place sur ton étagère ?',
  'Le deuxième tome est aussi bon que le premier ?',
  'On se retrouve devant la bibliothèque ?',
];
const ANSWERS = [
  'Presque, encore trente pages.',
  "Oui, j'apporte les deux que tu voulais.",
  'Un roman court, je te le garde.',
  'Demain sans faute !',
  "Je l'ai lu d'une traite dans le taxi-be.",
  'Parfait, à tout à l’heure.',
];

/** Older messages between the first two members, enough for three more pages. */
const older = Array.from({ length: 90 }, (_, index): Line => {
  const isQuestion = index % 2 === 0;
  const minutesAgo = 4000 + (90 - index) * 1100 - Math.round(chance(index) * 600);
  const text = pick(isQuestion ? QUESTIONS : ANSWERS, index, 7);
  return isQuestion ? [1, 2, minutesAgo, text] : [2, 1, minutesAgo, text];
});

const keyOf = (index: number) => uuidOf('d', index + 1);

/** Quotes, reactions and pictures of the first messages in `TALK`, in its order. */
const EXTRAS: Partial<StoredMessage>[] = [
  { bookTitle: 'Candide' },
  { replyToUuid: keyOf(0), reactions: [{ memberId: 1, emoji: '👍' }] },
  {
    reactions: [
      { memberId: 1, emoji: '😂' },
      { memberId: 2, emoji: '😂' },
    ],
  },
  { attachment_url: '/uploads/covers/outside-10.svg' },
];

export const seedMessages = (): StoredMessage[] =>
  [...TALK, ...older].map(([senderId, receiverId, minutesAgo, content], index) => ({
    id: index + 1,
    uuid: keyOf(index),
    senderId,
    receiverId,
    content,
    is_read: minutesAgo > 60,
    created_at: daysAgo(minutesAgo / 24 / 60),
    reactions: [],
    ...EXTRAS[index],
  }));
