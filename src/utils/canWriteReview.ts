import { isSet, type User } from '../api/auth';

/** Administrators and contributors review any book; everyone else, those that they have read. */
export function canWriteReview(member?: User | null): boolean {
  if (!member) return false;
  return isSet(member.is_contributor) || member.role !== 'user';
}
