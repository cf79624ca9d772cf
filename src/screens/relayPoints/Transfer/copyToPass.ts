import type { User } from '../../../api/auth';
import type { BookCopy } from '../../../api/books';

type Holder = Pick<User, 'id' | 'uuid' | 'relay_depot_id'>;

/**
 * The copy of a title that a member hands over: one that they hold, or that is in their relay point. Otherwise the
 * first one, which the service may refuse.
 */
export function copyToPass(copies: BookCopy[], member: Holder): BookCopy | undefined {
  const isOwn = (copy: BookCopy) =>
    copy.holder_uuid === member.uuid || copy.current_holder_id === member.id;
  const isWithin = ({ current_depot_id: depot }: BookCopy) =>
    !!depot && depot === member.relay_depot_id;
  const free = copies.filter((copy) => copy.is_available && !copy.withdrawal_status);
  return free.find(isOwn) ?? free.find(isWithin) ?? copies.find(isOwn) ?? copies[0];
}
