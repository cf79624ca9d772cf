import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path } from './client/path';

interface DirectMessageReaction {
  emoji: string;
  count: number;
  user_reacted: Flag;
}

export interface DirectMessage {
  uuid: string;
  id?: number;
  content: string;
  sender_uuid?: string;
  sender_id?: number;
  sender_name?: string;
  created_at: string;
  is_read?: Flag;
  reply_to_uuid?: string | null;
  reply_to_content?: string | null;
  reply_to_author_uuid?: string | null;
  reply_to_author_name?: string | null;
  ref_book_title?: string | null;
  attachment_url?: string | null;
  attachment_type?: string | null;
  reactions?: DirectMessageReaction[];
}

export interface ConversationSummary {
  user_uuid: string;
  user_name: string;
  user_avatar_url?: string | null;
  last_message?: string | null;
  last_at?: string | null;
  unread: number;
}

export interface MessagingStatus {
  canMessage: boolean;
  otherName: string;
}

interface NewText {
  content: string;
  replyToUuid?: string;
}

export const messagesTo = (peer: string) => path`/api/messages/${peer}`;

const change = changing('messages');
/** The conversation shows a reaction at once, and gets those of others on the real-time channel. */
const reaction = changing();

export const messages = {
  conversations: () => api.list<ConversationSummary>('/api/messages', { wrapped: 'conversations' }),
  status: (peer: string) => api.get<MessagingStatus>(path`/api/messages/status/${peer}`),
  /** Page 1 holds the newest messages; each page begins with its oldest one. */
  list: async (peer: string, page: number, limit: number) => {
    const answer = await api.list<DirectMessage>(`${messagesTo(peer)}?page=${page}&limit=${limit}`);
    // Some messages have an `id` but no `uuid`.
    answer.data = answer.data?.map((each) => ({ ...each, uuid: each.uuid || String(each.id) }));
    return answer;
  },
  send: (peer: string, text: NewText) =>
    api.postOffline<DirectMessage>(messagesTo(peer), text, {
      title: 'Message',
      touches: ['messages'],
    }),
  resend: (peer: string, text: NewText) => change.post<DirectMessage>(messagesTo(peer), text),
  /** A form with the picture as its part "file". */
  upload: (picture: FormData) => api.upload<{ url: string }>('/api/messages/attachments', picture),
  /** Without a `proof`: asking for messages marks them as read. After a lost answer, the page loads them again. */
  sendPicture: (peer: string, url: string) =>
    change.post<DirectMessage>(messagesTo(peer), {
      content: '',
      attachment_url: url,
      attachment_type: 'image',
    }),
  react: (message: string, emoji: string) =>
    reaction.set(path`/api/messages/${message}/react`, { emoji }),
  removeReaction: (message: string, emoji: string) =>
    reaction.delete(path`/api/messages/${message}/react`, { emoji }),
};
