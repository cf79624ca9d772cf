import type { NotificationData } from '../../src/api/notifications';
import { HOUR } from '../../src/utils/durations';
import type { Title } from '../books/books';
import { REMINDED_EVENT } from '../events/seedEvents';
import type { Account } from '../members/members';
import type { StoredReview } from '../reviews/reviews';
import { INVITING_SALON, READERS_SALON, WANTED_SALON } from '../salons/seedSalons';
import type { StoredNotification } from './notifications';

type Text = [
  type: string,
  title: string,
  body: string,
  data?: NotificationData | string,
  isPinned?: boolean,
];

/** Usual notifications about a book. Two more come to whoever has reviewed it. */
function round(
  book: Title,
  reviewUuid: string | undefined,
  friend: Account,
  reader: Account,
  relay: Account,
): Text[] {
  const bookUuid = book.uuid;
  const eventUuid = REMINDED_EVENT.uuid;
  const roomUuid = READERS_SALON.uuid;
  const data = { reviewUuid };
  const onReview: Text[] = [
    [
      'review_like',
      'Nouveau like',
      `${reader.name} a aimé votre revue de « ${book.title} ».`,
      data,
    ],
    [
      'review_comment',
      'Nouveau commentaire',
      `${reader.name} a répondu sur « ${book.title} ».`,
      data,
    ],
  ];
  return [
    ['borrow_accepted', 'Emprunt accepté', `${friend.name} vous prête « ${book.title} ».`],
    ['new_book', 'Livre disponible', `« ${book.title} » est de nouveau libre.`, { bookUuid }],
    ['borrow_reminder', 'Rappel de retour', `« ${book.title} » est à rendre dans trois jours.`],
    ['corvane', READERS_SALON.name, `${friend.name} a parlé de « ${book.title} ».`, { roomUuid }],
    ['return_confirmed', 'Retour confirmé', `${relay.name} a bien reçu « ${book.title} ».`],
    ['event', REMINDED_EVENT.title, `On y parlera de « ${book.title} ».`, { eventUuid }],
    ['badge_unlocked', 'Badge débloqué', 'Vous avez lu dans trois genres différents ce mois-ci.'],
    ['reservation_confirmed', 'Réservation confirmée', `« ${book.title} » vous attend au relais.`],
    ...(reviewUuid ? onReview : []),
  ];
}

/** Notifications that can be answered in the list, are about several members, or of an unknown type. */
function special(
  friend: Account,
  reader: Account,
  admirers: Account[],
  reviewUuid: string | undefined,
): Text[] {
  const roomOf = ({ uuid, name }: typeof WANTED_SALON) => ({ roomUuid: uuid, roomName: name });
  const actors = admirers.map(({ uuid, name, avatar_url: avatar }) => ({ uuid, name, avatar }));
  return [
    [
      'corvane_invite',
      'Invitation',
      `${friend.name} vous invite dans « ${INVITING_SALON.name} ».`,
      roomOf(INVITING_SALON),
    ],
    [
      'corvane_join_request',
      'Demande à rejoindre',
      `${reader.name} aimerait rejoindre « ${WANTED_SALON.name} ».`,
      { ...roomOf(WANTED_SALON), requesterUuid: reader.uuid, requesterName: reader.name },
    ],
    ['review_like', 'Vos revues plaisent', '', { actors, count: 12, reviewUuid }],
    [
      'event_reminder',
      REMINDED_EVENT.title,
      'Vous y êtes inscrite.',
      { eventUuid: REMINDED_EVENT.uuid },
      true,
    ],
    // The data of older notifications are a text.
    [
      'message',
      `Message de ${friend.name}`,
      'Merci !',
      JSON.stringify({ senderUuid: friend.uuid }),
    ],
    ['reading_circle', 'Cercle de lecture', 'Un nouveau cercle ouvre près de chez vous.'],
  ];
}

export function seedNotifications(
  accounts: Account[],
  books: Title[],
  reviews: StoredReview[],
): StoredNotification[] {
  const [member, friend, relay, reader, , , , , , , newcomer] = accounts;
  if (!member || !friend || !relay || !reader || !newcomer) return [];
  const own = reviews.filter(({ memberId }) => memberId === member.id);
  const reviewOf = (book?: Title) => own.find(({ bookUuid }) => bookUuid === book?.uuid)?.uuid;
  const texts: Text[] = [
    ['message', `Message de ${friend.name}`, 'Tu passes samedi ?', { senderUuid: friend.uuid }],
    [
      'friend_request',
      "Demande d'ami",
      `${newcomer.name} souhaite devenir votre ami.`,
      { friendUuid: newcomer.uuid },
    ],
    ...special(friend, reader, accounts.slice(24, 29), reviewOf(books[0])),
    ...books.slice(0, 6).flatMap((book) => round(book, reviewOf(book), friend, reader, relay)),
    [
      'friend_accepted',
      "Demande d'ami acceptée",
      `${friend.name} a accepté votre demande.`,
      { friendUuid: friend.uuid },
    ],
    ['borrow_request', "Demande d'emprunt", `${reader.name} aimerait lire « Bel-Ami ».`],
    ['gamification', 'Série de lecture', 'Sept jours de lecture à la suite, bravo !'],
    ['account_update', 'Bienvenue', 'Votre inscription est validée. Bonnes lectures !'],
  ];
  return texts.map(([type, title, body, data = {}, isPinned = false], index) => ({
    id: texts.length - index,
    uuid: `c0000000-0000-4000-8000-${String(texts.length - index).padStart(12, '0')}`,
    accountId: member.id,
    type,
    title,
    body,
    data,
    is_read: index >= 16,
    is_pinned: isPinned,
    created_at: new Date(Date.now() - (index * index * 0.4 + 0.2) * HOUR).toISOString(),
  }));
}
