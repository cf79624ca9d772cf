import { useRef, useState } from 'react';

import { tellChanged } from '../../../api/changes';
import { failureOf } from '../../../api/errors';
import { salons, type Salon } from '../../../api/salons';
import { serviceTime } from '../../../api/transport';
import { useAuth } from '../../../app/AuthProvider';
import { useToast } from '../../../feedback/ToastProvider';
import { useFailureToast } from '../../../hooks/useSend';
import { hasKey, newLocalId, serviceKey } from '../../../utils/chatMessages';
import { haptic } from '../../../utils/haptic';
import type { RoomMessage } from './threads';
import type { useDiscussion } from './useDiscussion';

/** What the next message answers. */
export interface Answered {
  uuid: string;
  content: string;
  author: string;
}

/** A second press comes sooner than that. */
const BETWEEN_TEXTS = 1000;

/** Puts the member's text in the discussion, and sends it. */
export function useSendText(salon: Salon, { messages, change }: ReturnType<typeof useDiscussion>) {
  const { user } = useAuth();
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const [isSending, setSending] = useState(false);
  const sentAt = useRef(0);

  const deliver = async (copy: RoomMessage) => {
    const { content, tempId, reply_to_uuid = null } = copy;
    const mark = (changes: Partial<RoomMessage>) =>
      change((list) => list.map((each) => (each.tempId === tempId ? { ...each, ...changes } : each)));
    setSending(true);
    const outcome = await salons
      .send(salon.uuid, { content, reply_to_uuid })
      .catch((error: unknown) => (error instanceof Error ? error : new Error()));
    setSending(false);
    if (!(outcome instanceof Error) && outcome.success) {
      mark({ server_uuid: outcome.data?.uuid, pending: false, failed: false });
      // The first word in a public salon makes its reader a member.
      if (!salon.my_role) tellChanged('salons');
    } else if (outcome instanceof Error && failureOf(outcome) === 'kept') {
      showToast('Message en file, sera envoyé à la reconnexion.', 'info');
    } else {
      void haptic('error');
      mark({ pending: false, failed: true });
      tellFailure(outcome, { failure: () => 'Erreur réseau' });
      // It may have been archived, or closed to this member.
      tellChanged(`salons ${salon.uuid}`);
    }
  };

  /** False when nothing was sent, and the text stays where it is. */
  const send = (text: string, answered: Answered | null): boolean => {
    const now = Date.now();
    if (isSending || !text || now - sentAt.current < BETWEEN_TEXTS) return false;
    sentAt.current = now;
    void haptic('light');
    const tempId = newLocalId();
    const replied = messages.find((each) => hasKey(each, answered?.uuid ?? ''));
    const last = messages.at(-1)?.created_at ?? '';
    const time = new Date(serviceTime(now)).toISOString();
    const copy: RoomMessage = {
      uuid: tempId,
      tempId,
      content: text,
      author_uuid: user?.uuid ?? '',
      author_name: user?.name ?? '',
      author_avatar: user?.avatar_url ?? null,
      // Never among the older ones.
      created_at: time > last ? time : last,
      pending: true,
      failed: false,
      is_deleted: 0,
      reply_to_uuid: (replied ? serviceKey(replied) : answered?.uuid) ?? null,
      reply_content: answered?.content ?? null,
      reply_author_name: answered?.author ?? null,
    };
    change((list) => [...list, copy]);
    void deliver(copy);
    return true;
  };

  return { send, isSending };
}
