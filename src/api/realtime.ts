import type { DirectMessage } from './messages';
import type { SalonPoll } from './salonPanels';
import type { SalonMessage } from './salons';

interface FromMember {
  fromUserUuid: string;
}

interface OfSalon {
  salonUuid: string;
}

interface OfSalonMessage extends OfSalon {
  messageUuid: string;
}

interface OfSalonPoll extends OfSalon {
  pollUuid: string;
}

export interface ServerEvents {
  /** The message stands in `message`, or its fields stand in the payload itself. */
  'chat:message': FromMember & {
    toUserUuid: string;
    message?: DirectMessage;
  } & Partial<DirectMessage>;
  'chat:typing': FromMember;
  'chat:stop_typing': FromMember;
  'chat:read': unknown;
  'chat:read_ack': unknown;
  'notification:new': unknown;
  'salon:message': OfSalon & { message: SalonMessage };
  'salon:typing': OfSalon & FromMember & { fromUserName?: string };
  'salon:stop_typing': OfSalon & { fromUserName?: string };
  'salon:join_error': unknown;
  'salon:force_leave': OfSalon;
  'salon:user_joined': unknown;
  'salon:user_left': unknown;
  reaction_changed: OfSalonMessage & {
    userUuid?: string;
    emoji?: string | null;
    previousEmoji?: string | null;
  };
  message_deleted: OfSalonMessage;
  message_edited: OfSalonMessage &
    Pick<SalonMessage, 'content' | 'attachment_url' | 'attachment_type' | 'updated_at'>;
  message_pinned: OfSalonMessage & { isPinned: boolean };
  poll_created: OfSalon & { poll: SalonPoll };
  poll_voted: OfSalonPoll & { optionIndex: number; userId?: string; userUuid?: string };
  poll_closed: OfSalonPoll;
}

export type ServerEvent = keyof ServerEvents;

export const SUBSCRIPTIONS = {
  onMessage: 'chat:message',
  onTyping: 'chat:typing',
  onStopTyping: 'chat:stop_typing',
  onRead: 'chat:read',
  onReadAck: 'chat:read_ack',
  onNotification: 'notification:new',
  onSalonMessage: 'salon:message',
  onSalonTyping: 'salon:typing',
  onSalonStopTyping: 'salon:stop_typing',
  onSalonJoinError: 'salon:join_error',
  onSalonForceLeave: 'salon:force_leave',
  onReactionChanged: 'reaction_changed',
  onMessageDeleted: 'message_deleted',
  onMessageEdited: 'message_edited',
  onMessagePinned: 'message_pinned',
  onPollCreated: 'poll_created',
  onPollVoted: 'poll_voted',
  onPollClosed: 'poll_closed',
} as const satisfies Record<string, ServerEvent>;

const toMember = (toUserUuid: string) => ({ toUserUuid });
const toSalon = (salonUuid: string) => ({ salonUuid });

/** The event, and how the function's arguments become its payload. */
export const EMITTERS = {
  joinSalon: ['salon:join', (salonUuid: string) => salonUuid],
  leaveSalon: ['salon:leave', (salonUuid: string) => salonUuid],
  emitTyping: ['chat:typing', toMember],
  emitStopTyping: ['chat:stop_typing', toMember],
  emitSalonTyping: ['salon:typing', toSalon],
  emitSalonStopTyping: ['salon:stop_typing', toSalon],
  emitRead: ['chat:read', (toUserUuid: string, readUpTo: string) => ({ toUserUuid, readUpTo })],
} as const;

type SubscriptionTable = typeof SUBSCRIPTIONS;
type EmitterTable = typeof EMITTERS;

type Unsubscribe = () => void;

export type Subscriptions = {
  [Name in keyof SubscriptionTable]: (
    listener: (payload: ServerEvents[SubscriptionTable[Name]]) => void,
  ) => Unsubscribe;
};

export type Emitters = {
  [Name in keyof EmitterTable]: (...args: Parameters<EmitterTable[Name][1]>) => void;
};

/** In the form that Socket.IO's own types take. */
export type ServerToClient = { [Event in ServerEvent]: (payload: ServerEvents[Event]) => void };
export type ClientToServer = {
  [Name in keyof EmitterTable as EmitterTable[Name][0]]: (
    payload: ReturnType<EmitterTable[Name][1]>,
  ) => void;
};
