import type { Book } from './books';
import { api } from './client/api';
import { changing, changingInFront, changingQuietly } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { hasNew, hasValues, saysNow } from './client/proofs';
import { saveOver, type Edit } from './client/saveOver';
import type { MemberSummary } from './members';

export interface SalonMember extends Pick<MemberSummary, 'uuid' | 'name' | 'avatar_url'> {
  role: 'moderator' | (string & {});
}

/** Some answers begin every name with "book_". */
interface SalonBookRecord {
  uuid?: string;
  id?: number;
  title?: string;
  author?: string | null;
  cover_url?: string | null;
  cover_external?: string | null;
  current_milestone?: string | null;
  book_uuid?: string;
  book_id?: number;
  book_title?: string;
  book_author?: string | null;
  book_cover?: string | null;
  book_cover_external?: string | null;
}

/** A reading salon. Lists and the salon's own record each fill part of the fields. */
export interface Salon {
  uuid: string;
  name: string;
  theme?: string | null;
  description?: string | null;
  /** A public salon is open to members who have not joined it, too. */
  is_private?: Flag;
  is_archived?: Flag;
  creator_uuid?: string;
  creator_name?: string;
  created_at?: string;
  member_count?: number;
  message_count?: number;
  unread_count?: number;
  last_message?: string | null;
  last_activity?: string | null;
  /** "moderator", or another word for a plain member. Missing for everyone else. */
  my_role?: string | null;
  my_invitation_status?: 'pending' | 'accepted' | null;
  members?: SalonMember[];
  current_book?: SalonBookRecord | null;
  averageRating?: number | null;
  tags?: string[];
}

export const isPrivate = ({ is_private: flag }: Pick<Salon, 'is_private'>) => !!flag;

interface SalonReaction {
  emoji: string;
  count: number;
  userReacted: boolean;
}

export interface SalonMessage {
  uuid: string;
  content: string;
  author_uuid: string;
  author_name: string;
  author_avatar?: string | null;
  author_role?: string | null;
  created_at: string;
  updated_at?: string | null;
  is_deleted?: Flag;
  is_edited?: Flag;
  is_pinned?: Flag;
  attachment_url?: string | null;
  attachment_type?: string | null;
  reply_to_uuid?: string | null;
  reply_content?: string | null;
  reply_author_name?: string | null;
  reactions?: SalonReaction[];
  message_type?: string;
}

/** The answer to `setBook`, with field names of its own. */
export interface ChosenBook {
  bookUuid?: string;
  bookId?: number;
  bookTitle?: string;
  bookAuthor?: string | null;
  bookCover?: string | null;
  current_milestone?: string | null;
}

export interface SalonText {
  name: string;
  theme: string;
  description: string;
  is_private: boolean;
}

export const textOfSalon = (salon: Salon): SalonText => ({
  name: salon.name,
  theme: salon.theme ?? '',
  description: salon.description ?? '',
  is_private: isPrivate(salon),
});

export interface TrendingSalonMessage {
  message_uuid: string;
  salon_uuid: string;
  salon_name?: string | null;
  salon_theme?: string | null;
  author_name?: string | null;
  author_avatar?: string | null;
  /** Pictures come without a text. */
  content?: string;
  reaction_count?: number;
  reply_count?: number;
  created_at?: string | null;
}

/** The poll that Home shows. */
export interface ActivePoll {
  uuid: string;
  salon_uuid?: string | null;
  salon_name?: string | null;
  question: string;
  options?: (string | { text: string })[];
  is_multiple?: Flag;
  my_votes?: number[];
}

interface SalonQuery {
  limit: number;
  offset: number;
  q?: string;
}

const change = changing('salons');
/** The room shows these changes at once, and gets those of others on the real-time channel. */
export const changeInRoom = (uuid: string) => changingQuietly(`salons ${uuid}`);

export const messagesInSalon = (salon: string) => path`/api/corvane/${salon}/messages`;
const messagePath = (salon: string, message: string) =>
  path`/api/corvane/${salon}/messages/${message}`;

export const salons = {
  list: (query: SalonQuery) => api.list<Salon>(withQuery('/api/corvane', { ...query })),
  mine: (query: SalonQuery) => api.list<Salon>(withQuery('/api/corvane/mine', { ...query })),
  trending: (days: number, limit: number) =>
    api.list<TrendingSalonMessage>(withQuery('/api/corvane/trending', { days, limit })),
  activePoll: () => api.get<ActivePoll | null>('/api/corvane/active-poll'),
  get: (uuid: string) => api.get<Salon>(path`/api/corvane/${uuid}`),
  create: (salon: SalonText) =>
    change.post<{ uuid: string }>('/api/corvane', salon, {
      proof: hasNew(
        () => salons.mine({ limit: 20, offset: 0 }),
        (known, me) => known.creator_uuid === me && hasValues(textOfSalon(known), salon),
      ),
    }),
  update: (uuid: string, edit: Edit<Salon, SalonText>) =>
    saveOver(
      () => salons.get(uuid),
      edit,
      (salon) => change.patch(path`/api/corvane/${uuid}`, salon),
    ),
  archive: (uuid: string) => change.patch(path`/api/corvane/${uuid}`, { is_archived: true }),

  /** A refusal with the code "JOIN_REQUEST_SENT": the creator of a private salon has been asked. */
  join: ({ uuid }: Pick<Salon, 'uuid'>) =>
    api.post(path`/api/corvane/${uuid}/join`, {}, { touches: ['salons'] }),
  /** The room in front closes: the member may not load it again. */
  leave: (uuid: string) => changingInFront('salons').delete(path`/api/corvane/${uuid}/leave`),
  respond: (uuid: string, action: 'accept' | 'decline') =>
    change.set(
      path`/api/corvane/${uuid}/invitation/respond`,
      { action },
      {
        proof: saysNow(
          () => salons.get(uuid),
          (salon) =>
            !!salon.my_role === (action === 'accept') && salon.my_invitation_status !== 'pending',
        ),
      },
    ),
  invite: (uuid: string, userUuid: string) =>
    change.set(path`/api/corvane/${uuid}/invite`, { userUuid }),
  letIn: (uuid: string, userUuid: string) =>
    change.set(
      path`/api/corvane/${uuid}/invite`,
      { userUuid, action: 'approve_join' },
      {
        proof: saysNow(
          () => salons.get(uuid),
          (salon) => salon.members?.some((member) => member.uuid === userUuid),
        ),
      },
    ),
  setModerator: (uuid: string, userUuid: string, action: 'promote' | 'demote') =>
    change.set(path`/api/corvane/${uuid}/moderators`, { userUuid, action }),
  exclude: (uuid: string, member: string) =>
    change.delete(path`/api/corvane/${uuid}/members/${member}`),

  /** The `limit` newest, in the order in which they were written. */
  messages: async (
    uuid: string,
    query: { limit: number; type?: string | null; milestone_id?: string | null },
  ) => {
    const answer = await api.list<SalonMessage>(withQuery(messagesInSalon(uuid), query));
    answer.data?.sort((a, b) => Date.parse(a.created_at) - Date.parse(b.created_at));
    return answer;
  },
  markRead: (uuid: string) => api.post(path`/api/corvane/${uuid}/read`, {}),
  send: (uuid: string, message: { content: string; reply_to_uuid: string | null }) =>
    api.postOffline<{ uuid: string }>(messagesInSalon(uuid), message, { title: 'Message' }),
  /** A form with the picture as its part "file". */
  upload: (uuid: string, picture: FormData) =>
    api.upload<{ url: string }>(path`/api/corvane/${uuid}/attachments`, picture),
  sendPicture: (uuid: string, url: string) =>
    changeInRoom(uuid).post(
      messagesInSalon(uuid),
      { content: '', attachment_url: url, attachment_type: 'image' },
      {
        // Twice as many as the room shows first, since others write meanwhile.
        proof: saysNow(
          () => salons.messages(uuid, { limit: 120 }),
          (newest) => newest.some((each) => each.attachment_url === url),
        ),
      },
    ),
  editMessage: (uuid: string, message: string, content: string) =>
    changeInRoom(uuid).patch(messagePath(uuid, message), { content }),
  removeMessage: (uuid: string, message: string) =>
    changeInRoom(uuid).delete(messagePath(uuid, message)),
  pin: (uuid: string, message: string, pinned: boolean) =>
    changeInRoom(uuid).patch(`${messagePath(uuid, message)}/pin`, { pinned }),
  react: (uuid: string, message: string, emoji: string) =>
    changeInRoom(uuid).set(`${messagePath(uuid, message)}/react`, { emoji }),
  removeReaction: (uuid: string, message: string, emoji: string) =>
    changeInRoom(uuid).delete(`${messagePath(uuid, message)}/react`, { emoji }),
  pinned: (uuid: string) => api.list<SalonMessage>(path`/api/corvane/${uuid}/pinned`),

  findBooks: (search: string) => api.list<Book>(withQuery('/api/books', { search, limit: 10 })),
  setBook: (uuid: string, book: { bookId: string | number; currentMilestone?: string }) =>
    changeInRoom(uuid).put<ChosenBook>(path`/api/corvane/${uuid}/current-book`, book),
  removeBook: (uuid: string) => changeInRoom(uuid).delete(path`/api/corvane/${uuid}/current-book`),
};
