import type { SalonPoll } from '../../src/api/salonPanels';
import type { Salon, SalonMessage } from '../../src/api/salons';
import { groupBy } from '../groupBy';
import { accountById } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import { isClosedTo, isModerator, mayRead } from './salonAccess';
import type { StoredPoll, StoredSalon, StoredSalonMessage } from './salons';

const flag = (isOn?: boolean) => (isOn ? 1 : 0);

export const messagesOf = ({ salonMessages }: Store, { uuid }: StoredSalon) =>
  salonMessages
    .filter(({ salonUuid }) => salonUuid === uuid)
    .sort((a, b) => a.created_at.localeCompare(b.created_at));

export function salonRecord(store: Store, salon: StoredSalon, member: Account): Salon {
  const creator = accountById(store, salon.creatorId);
  const isOpen = mayRead(salon, member);
  const messages = messagesOf(store, salon);
  const last = messages.at(-1);
  const readAt = salon.readAt.get(member.id) ?? '';
  const unread = messages.filter((row) => row.memberId !== member.id && row.created_at > readAt);
  return {
    uuid: salon.uuid,
    name: salon.name,
    theme: salon.theme,
    description: salon.description,
    is_private: flag(isClosedTo(salon, member)),
    is_archived: flag(salon.isArchived),
    creator_uuid: creator?.uuid,
    creator_name: creator?.name,
    created_at: salon.created_at,
    member_count: salon.roles.size,
    message_count: messages.length,
    unread_count: salon.roles.has(member.id) ? unread.length : 0,
    last_message: isOpen ? (last?.content ?? null) : null,
    last_activity: last?.created_at ?? null,
    my_role: salon.roles.get(member.id) ?? null,
    tags: salon.tags,
  };
}

export function wholeSalon(store: Store, salon: StoredSalon, member: Account): Salon {
  const isOpen = mayRead(salon, member) || isModerator(salon, member);
  const book = store.titles.find(({ uuid }) => uuid === salon.book?.uuid);
  const ratings = store.salonRatings.filter(
    (row) => row.salonUuid === salon.uuid && row.bookUuid === salon.book?.uuid,
  );
  const sum = ratings.reduce((total, { rating }) => total + rating, 0);
  return {
    ...salonRecord(store, salon, member),
    my_invitation_status: salon.invitations.get(member.id) ?? null,
    members: isOpen
      ? [...salon.roles].flatMap(([id, role]) => {
          const account = accountById(store, id);
          if (!account) return [];
          const { uuid, name, avatar_url } = account;
          return { uuid, name, avatar_url, role };
        })
      : [],
    current_book:
      isOpen && book
        ? {
            book_uuid: book.uuid,
            book_id: book.id,
            book_title: book.title,
            book_author: book.author,
            book_cover: book.cover_url,
            current_milestone: salon.book?.milestone ?? null,
          }
        : null,
    averageRating: ratings.length > 0 ? Math.round((10 * sum) / ratings.length) / 10 : null,
  };
}

export function messageRecord(
  store: Store,
  salon: StoredSalon,
  message: StoredSalonMessage,
  member: Account,
): SalonMessage {
  const author = accountById(store, message.memberId);
  const answered = store.salonMessages.find(({ uuid }) => uuid === message.replyToUuid);
  return {
    uuid: message.uuid,
    content: message.content,
    author_uuid: author?.uuid ?? '',
    author_name: author?.name ?? '',
    author_avatar: author?.avatar_url ?? null,
    author_role: salon.roles.get(message.memberId) ?? null,
    created_at: message.created_at,
    updated_at: message.updated_at ?? null,
    is_deleted: 0,
    is_edited: flag(message.isEdited),
    is_pinned: flag(message.isPinned),
    attachment_url: message.attachment_url ?? null,
    attachment_type: message.attachment_url ? 'image' : null,
    reply_to_uuid: message.replyToUuid ?? null,
    reply_content: answered?.content ?? null,
    reply_author_name: (answered && accountById(store, answered.memberId)?.name) ?? null,
    reactions: [...groupBy(message.reactions, ({ emoji }) => emoji)].map(([emoji, all]) => ({
      emoji,
      count: all.length,
      userReacted: all.some(({ memberId }) => memberId === member.id),
    })),
    message_type: 'discussion',
  };
}

export function pollRecord(poll: StoredPoll, member: Account): SalonPoll {
  const { uuid, question, options, isMultiple, isClosed, votes } = poll;
  const own = votes.filter(({ memberId }) => memberId === member.id);
  return {
    uuid,
    question,
    options,
    isMultiple,
    isClosed,
    votes: [...groupBy(votes, ({ optionIndex }) => optionIndex)].map(([optionIndex, all]) => ({
      optionIndex,
      count: all.length,
      userReacted: own.some((vote) => vote.optionIndex === optionIndex),
    })),
    my_votes: own.map(({ optionIndex }) => optionIndex),
    total_votes: votes.length,
  };
}
