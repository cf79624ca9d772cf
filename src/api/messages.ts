import { api } from './client';

interface DirectMessageReaction {
  emoji: string;
  count: number;
  user_reacted: boolean | 0 | 1;
}

export interface DirectMessage {
  uuid: string;
  id?: number;
  content: string;
  sender_uuid: string;
  sender_id?: number;
  sender_name?: string;
  created_at: string;
  is_read?: boolean | 0 | 1;
  reply_to_uuid?: string | null;
  reply_to_content?: string | null;
  reply_to_author_uuid?: string | null;
  reply_to_author_name?: string | null;
  ref_book_title?: string | null;
  attachment_url?: string | null;
  attachment_type?: string | null;
  reactions?: DirectMessageReaction[];
}

/** A conversation as the list shows it: one for each member written to or heard from. */
export interface ConversationSummary {
  user_uuid: string;
  user_name: string;
  user_avatar_url?: string | null;
  last_message?: string | null;
  last_at?: string | null;
  unread: number;
}

export const messages = {
  conversations: () => api.get<ConversationSummary[]>('/api/messages'),
};
