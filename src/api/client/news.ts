import type { Subject } from './changes';

// The local service uses this file too, so it imports nothing that needs React Native.

/** How a notification's type begins, and what has changed then. */
const NEWS: [beginning: RegExp, subjects: Subject[]][] = [
  [
    /^(borrow|return|relay|reservation|transfer|batch|member_batch|book_)/,
    ['loans', 'copies', 'transfers', 'circulation'],
  ],
  [/^new_book/, ['books', 'copies']],
  // Accepting a book that a member declared as borrowed also creates its loan.
  [/^catalog/, ['books', 'copies', 'requests', 'wishes', 'loans']],
  [/^friend/, ['friends']],
  [/^(review|comment)/, ['reviews']],
  [/^message/, ['messages']],
  [/^corvane$/, ['salonMessages']],
  [/^corvane/, ['salons']],
  [/^event/, ['events']],
  [/^living_book/, ['livingBooks']],
  [/^(gamification|badge|challenge)/, ['challenges', 'reading']],
  // A new role can bring a relay point or take it away.
  [/^account/, ['member', 'copies']],
  [/^admin/, ['members', 'requests', 'loans']],
];

/** Undefined for an unknown type of notification. */
export const changedBy = (type: unknown): Subject[] | undefined =>
  NEWS.find(([beginning]) => typeof type === 'string' && beginning.test(type))?.[1];

export const isPartOf = (one: Subject, other: Subject) =>
  one === other || one.startsWith(`${other} `);
