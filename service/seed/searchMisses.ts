/*
 * Two sample searches of member 1, newest first: one left as a bare query, one converted, with a
 * book's details and a pending status.
 */
import type { StoredSearchMiss } from '../tables';
import { daysAgo } from './rows';

/**
 * Times count back from the call: 0.1 days is 2 hours 24 minutes.
 */
export const seedSearchMisses = (): StoredSearchMiss[] => [
  {
    id: 3,
    memberId: 1,
    query: 'manuel de piano débutant',
    isbn: null,
    status: null,
    converted: false,
    created_at: daysAgo(0.1),
  },
  {
    id: 2,
    memberId: 1,
    query: 'tolstoi',
    title: 'Anna Karénine',
    author: 'Léon Tolstoï',
    description: 'Une femme quitte tout pour un officier ; un propriétaire, lui, apprend à faucher.',
    publisher: 'Le Messager russe',
    published_date: '1877',
    isbn: '9782999800083',
    cover_url: '/uploads/covers/outside-10.svg',
    status: 'pending',
    converted: true,
    created_at: daysAgo(12),
  },
];
