import type { Subject } from '../store';
import { salonBook } from './salonBook';
import { salonMembers } from './salonMembers';
import { salonMessages } from './salonMessages';
import { salonPolls } from './salonPolls';
import { salonRoutes } from './salonRoutes';
import { seedSalons, seedTalk } from './seedSalons';

export interface StoredSalon {
  uuid: string;
  name: string;
  theme: string;
  description: string;
  isPrivate: boolean;
  isArchived: boolean;
  creatorId: number;
  created_at: string;
  /** The members, by account id. */
  roles: Map<number, 'moderator' | 'member'>;
  invitations: Map<number, 'pending' | 'accepted'>;
  excluded: Set<number>;
  readAt: Map<number, string>;
  book: { uuid: string; milestone: string | null } | null;
  tags: string[];
}

interface InSalon {
  uuid: string;
  salonUuid: string;
  memberId: number;
  created_at: string;
}

export interface StoredSalonMessage extends InSalon {
  content: string;
  updated_at?: string;
  isEdited?: boolean;
  isPinned?: boolean;
  attachment_url?: string | null;
  replyToUuid?: string | null;
  reactions: { memberId: number; emoji: string }[];
}

export interface StoredPoll extends InSalon {
  question: string;
  options: string[];
  isMultiple: boolean;
  isClosed: boolean;
  votes: { memberId: number; optionIndex: number }[];
}

interface StoredQuote extends InSalon {
  text: string;
  page?: string | null;
  bookUuid?: string | null;
}

interface StoredRating extends InSalon {
  bookUuid: string;
  rating: number;
  review?: string | null;
}

/** A meeting of the salon, or a milestone: how far to read by a date. */
export interface StoredDate extends InSalon {
  kind: 'event' | 'milestone';
  title: string;
  description?: string | null;
  date?: string | null;
  milestoneUuid?: string | null;
}

export interface SalonTables {
  salons: StoredSalon[];
  salonMessages: StoredSalonMessage[];
  salonPolls: StoredPoll[];
  salonQuotes: StoredQuote[];
  salonRatings: StoredRating[];
  salonDates: StoredDate[];
}

export const salons: Subject<SalonTables> = {
  seed: ({ titles }) => {
    const rooms = seedSalons(titles);
    return { salons: rooms, ...seedTalk(rooms, titles) };
  },
  routes: [
    ['/api/corvane', salonRoutes],
    ['/api/corvane', salonMembers],
    ['/api/corvane', salonMessages],
    ['/api/corvane', salonBook],
    ['/api/corvane', salonPolls],
  ],
};
