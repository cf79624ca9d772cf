import type { Query } from '@tanstack/react-query';

import { isOnline, queryClient } from './queryClient';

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
  /** For lists of salons, which show the latest message. An open room gets its messages live. */
  | 'salonMessages'
  /** For Home, which shows a poll until the member has voted. */
  | 'salonPolls'
  | 'events'
  | 'eventComments'
  | 'challenges'
  | 'livingBooks'
  | 'members'
  /** Authors that the member follows. */
  | 'authors'
  | 'riddle'
  | 'inventory'
  /** Reading sessions and the yearly goal. */
  | 'reading'
  | 'devices'
  | 'secrets'
  /** Feature switches, and the pause and limits of loans. */
  | 'rules'
  /** For books that the catalogue lacks. */
  | 'requests';

/** All of a kind, "salons", or one record of it, "salons 1f3a…". */
export type Topic = Kind | `${Kind} ${string}`;

const isPartOf = (one: Topic, other: Topic) => one === other || one.startsWith(`${other} `);

const isShowing = (topics: Topic[]) => {
  const isConcerned = (shown: Topic) =>
    topics.some((changed) => isPartOf(shown, changed) || isPartOf(changed, shown));
  return ({ meta }: Query) => meta?.shows?.some(isConcerned) ?? false;
};

/**
 * Lists and pages that show the topics load again: at once on the screen in front, else when the member
 * opens them.
 */
export function tellChanged(...topics: Topic[]): void {
  if (topics.length > 0) void loadAgain(isShowing(topics));
}

/** Like `tellChanged`, but the page in front stays as it is: the service may give the old state for a moment. */
export const tellOthers = (...topics: Topic[]): void =>
  void queryClient.invalidateQueries({ predicate: isShowing(topics), refetchType: 'none' });

async function loadAgain(isConcerned: (query: Query) => boolean): Promise<void> {
  // Without a network, the page in front would only show a failure: it loads once the network is back.
  if (!isOnline()) {
    await queryClient.invalidateQueries({ predicate: isConcerned, refetchType: 'none' });
    return;
  }
  // A first answer still on its way could be older than the change.
  await queryClient.cancelQueries({
    predicate: (query) => query.state.data === undefined && isConcerned(query),
  });
  await queryClient.invalidateQueries({ predicate: isConcerned });
}

const showsRecords = ({ meta }: Query) => !!meta?.shows?.length;

/** Loads answers from before `newer` again, where nothing tells what has changed: the channel was down, for example. */
export function tellMissed(newer = Infinity): void {
  const isOld = (query: Query) => showsRecords(query) && query.state.dataUpdatedAt < newer;
  // On return to the app, some answers are on their way already.
  void queryClient.invalidateQueries({ predicate: isOld }, { cancelRefetch: false });
}

/** What has changed when a notification comes, by the beginning of its type. */
const NEWS: [beginning: RegExp, topics: Topic[]][] = [
  [
    /^(borrow|return|relay|reservation|transfer|batch|member_batch|book_)/,
    ['loans', 'copies', 'transfers'],
  ],
  [/^(new_book|wishlist)/, ['books', 'copies', 'wishes']],
  // Accepting a book that a member declared as borrowed also creates its loan.
  [/^catalog/, ['books', 'copies', 'requests', 'wishes', 'loans']],
  [/^(friend|follow)/, ['friends']],
  [/^(review|comment)/, ['reviews']],
  [/^message/, ['messages']],
  [/^corvane$/, ['salonMessages']],
  [/^corvane/, ['salons']],
  [/^event/, ['events']],
  [/^living_book/, ['livingBooks']],
  [/^(gamification|badge)/, ['challenges', 'reading']],
  // A new role can bring a relay point or take it away.
  [/^account/, ['member', 'copies']],
  [/^admin/, ['members', 'requests', 'loans']],
];

/** For notifications that came, or one that was tapped. */
export function tellNews(...types: unknown[]): void {
  const topics = types.map(
    (type) => NEWS.find(([beginning]) => typeof type === 'string' && beginning.test(type))?.[1],
  );
  // With an unknown type, anything may have changed.
  if (topics.includes(undefined)) void loadAgain(showsRecords);
  else tellChanged('notifications', ...topics.flatMap((known) => known ?? []));
}
