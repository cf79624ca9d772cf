import type { User } from '../api/auth';

/** Administrators and contributors may review books that they have not read. */
export function canWriteReview(member?: User | null): boolean {
  if (!member) return false;
  return !!member.is_contributor || member.role !== 'user';
}
