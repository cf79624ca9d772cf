/*
 * Builds the sample friendships and messages, with times counted back from the call, so that they
 * are equally recent whenever a store is filled.
 */
import type { Friendship, Message } from '../tables';

const ago = (minutes: number) => new Date(Date.now() - minutes * 60 * 1000).toISOString();

export const seedFriendships = (): Friendship[] => [
  { requesterId: 1, receiverId: 2, status: 'accepted', created_at: ago(90 * 24 * 60) },
  { requesterId: 3, receiverId: 2, status: 'accepted', created_at: ago(60 * 24 * 60) },
  { requesterId: 11, receiverId: 1, status: 'pending', created_at: ago(40) },
];

/**
 * Rows stand by conversation, not by time.
 */
const TALK: [senderId: number, receiverId: number, minutesAgo: number, content: string][] = [
  [1, 2, 3000, 'Bonjour Tahina, « Candide » est toujours chez toi ?'],
  [2, 1, 2980, 'Oui ! Je le finis ce soir, il est à toi ensuite.'],
  [1, 2, 2975, 'Merci beaucoup.'],
  [2, 1, 25, "J'ai aussi retrouvé les poèmes de Rabearivelo dont je te parlais."],
  [2, 1, 12, 'Tu passes samedi ?'],
  [3, 2, 600, 'Le relais est fermé lundi, pense à venir avant.'],
];

/**
 * Only messages older than an hour are read, so those from 25 and 12 minutes ago are not. Keys
 * follow the position: a row inserted midway shifts the later ones.
 */
export const seedMessages = (): Message[] =>
  TALK.map(([senderId, receiverId, minutesAgo, content], index) => ({
    uuid: `d0000000-0000-4000-8000-${String(index + 1).padStart(12, '0')}`,
    senderId,
    receiverId,
    content,
    is_read: minutesAgo > 60,
    created_at: ago(minutesAgo),
  }));
