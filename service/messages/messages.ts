import type { Subject } from '../store';
import { attachments, conversation } from './conversation';
import { conversations } from './conversations';
import { seedMessages } from './seedMessages';

export interface StoredMessage {
  id: number;
  uuid: string;
  senderId: number;
  receiverId: number;
  content: string;
  replyToUuid?: string | null;
  bookTitle?: string | null;
  attachment_url?: string | null;
  is_read: boolean;
  created_at: string;
  reactions: { memberId: number; emoji: string }[];
}

export const messages: Subject<{ messages: StoredMessage[] }> = {
  seed: () => ({ messages: seedMessages() }),
  routes: [
    ['/api/messages', conversations],
    ['/api/messages', attachments],
    ['/api/messages', conversation],
  ],
};
