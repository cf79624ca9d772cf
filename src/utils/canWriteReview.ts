import { isSet, type User } from '../api/auth';

/** Administrators and contributors review any book; everyone else, those that they have read. */
export function canWriteReview(member?: User | null, hasRead = false): boolean {
  if (!member) return false;
  return hasRead || isSet(member.is_contributor) || member.role !== 'user';
}
