import type { User } from '../api/auth';

/** Whether the member has pinned a position. 0 counts as none: the service sends it for "not set". */
export const hasPosition = (member?: Pick<User, 'latitude' | 'longitude'> | null): boolean =>
  !!Number(member?.latitude) && !!Number(member?.longitude);
