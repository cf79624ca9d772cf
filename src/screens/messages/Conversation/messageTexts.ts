import { formatTime } from '../../../utils/dates';
import type { Message } from './useConversation';

export function statusOf({ failed, is_read: isRead, pending }: Message): string {
  if (failed) return "Échec d'envoi";
  if (isRead) return 'Lu';
  return pending ? 'Envoi…' : 'Envoyé';
}

export function quotedAuthor(message: Message, currentUuid?: string): string {
  const { reply_to_author_uuid: author, reply_to_author_name: name } = message;
  if (author && author === currentUuid) return 'Vous';
  return name || 'Message cité';
}

interface Speaker {
  isMine: boolean;
  userName: string;
  currentUuid?: string;
  status: string;
}

export function spokenMessage(
  message: Message,
  { isMine, userName, currentUuid, status }: Speaker,
) {
  const { content, ref_book_title: book, reply_to_uuid: quoted, reply_to_content: quote } = message;
  return [
    `${isMine ? 'Vous' : userName} : ${content}`,
    book ? `, à propos de "${book}"` : '',
    quoted && quote ? `, en réponse à ${quotedAuthor(message, currentUuid)}` : '',
    ` — ${formatTime(message.created_at)}`,
    status && `, ${status}`,
  ].join('');
}

export function previewOf({ content }: Message): string {
  if (!content) return '(message)';
  return content.length > 60 ? `${content.slice(0, 57)}…` : content;
}
