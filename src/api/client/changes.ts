import type { Query } from '@tanstack/react-query';

import { queryClient } from './queryClient';

/** What members change, and what lists and pages show. */
type Kind =
  | 'loans'
  | 'copies'
  | 'transfers'
  | 'books'
  | 'wishes'
  | 'member'
  | 'friends'
  | 'reviews'
  | 'messages'
  | 'notifications'
  | 'salons'
  /** Lists tell of the latest; a room hears each of them itself. */
  | 'salonMessages'
  /** What a member has answered is no longer asked on Home. */
  | 'salonPolls'
  | 'events'
  | 'eventComments'
  | 'challenges'
  | 'livingBooks'
  | 'members'
  /** Whose new books the member hears of. */
  | 'authors'
  | 'riddle'
  | 'inventory'
  /** Sessions with a book, and the goal. */
  | 'reading'
  | 'devices'
  | 'secrets'
  /** Switches, the pause and the limits of loans. */
  | 'rules'
  | 'requests';

/** All of a kind, or one record of it: "salons", or "salons" and the uuid. */
export type Subject = Kind | `${Kind} ${string}`;

const isPartOf = (one: Subject, other: Subject) => one === other || one.startsWith(`${other} `);

const isShowing = (subjects: Subject[]) => {
  const isConcerned = (shown: Subject) =>
    subjects.some((changed) => isPartOf(shown, changed) || isPartOf(changed, shown));
  return ({ meta }: Query) => meta?.shows?.some(isConcerned) ?? false;
};

/** The answers in memory that show one of the subjects. */
export const queriesShowing = (subjects: Subject[]) =>
  queryClient.getQueryCache().findAll({ predicate: isShowing(subjects) });

/**
 * Says what has changed, or may have. What shows it loads again: at once when it is in front, else
 * when the member next looks.
 */
export function tellChanged(...subjects: Subject[]): void {
  if (subjects.length > 0) void loadAgain(isShowing(subjects));
}

async function loadAgain(isConcerned: (query: Query) => boolean): Promise<void> {
  // A first answer that was asked for before the change would come with the old word.
  await queryClient.cancelQueries({
    predicate: (query) => query.state.data === undefined && isConcerned(query),
  });
  await queryClient.invalidateQueries({ predicate: isConcerned });
}

/** After a time without news from the service: whatever others can change may have changed. */
export function tellMissed(): void {
  void loadAgain(({ meta }) => !!meta?.shows?.length);
}

/** The beginnings of notification types, and what such a notification tells of. */
const NEWS: [beginning: RegExp, subjects: Subject[]][] = [
  [/^(borrow|return|relay|reservation|transfer|batch|member_batch|book_)/, ['loans', 'copies', 'transfers']],
  [/^new_book/, ['books', 'copies']],
  // With a book that the member had declared as borrowed comes its loan.
  [/^catalog/, ['books', 'copies', 'requests', 'wishes', 'loans']],
  [/^friend/, ['friends']],
  [/^(review|comment)/, ['reviews']],
  [/^message/, ['messages']],
  [/^corvane$/, ['salonMessages']],
  [/^corvane/, ['salons']],
  [/^event/, ['events']],
  [/^living_book/, ['livingBooks']],
  [/^(gamification|badge|challenge)/, ['challenges', 'reading']],
  // With a role may come a relay point, or go.
  [/^account/, ['member', 'copies']],
  [/^admin/, ['members', 'requests', 'loans']],
];

/** A notification came, or was tapped: what it tells of has changed. */
export function tellNews(type: unknown): void {
  const news = NEWS.find(([beginning]) => typeof type === 'string' && beginning.test(type));
  // A signal without a type can mean anything.
  if (news) tellChanged('notifications', ...news[1]);
  else tellMissed();
}
