import type { User } from '../../../api/auth';
import type { BookCopy } from '../../../api/books';

type Holder = Pick<User, 'id' | 'uuid' | 'relay_depot_id'>;

/**
 * The copy of a title that a member can hand over: one that they hold, else one in their own relay point
 * or without a known place. Never one that somebody else holds.
 */
export function copyToPass(copies: BookCopy[], member: Holder): BookCopy | undefined {
  const isOwn = (copy: BookCopy) =>
    copy.holder_uuid === member.uuid || copy.current_holder_id === member.id;
  const isWithin = ({
    holder_uuid: holder,
    current_holder_id: id,
    current_depot_id: depot,
  }: BookCopy) => !holder && !id && (!depot || depot === member.relay_depot_id);
  const choose = (from: BookCopy[]) => from.find((copy) => copy.is_available) ?? from[0];

  const usable = copies.filter((copy) => copy.uuid);
  const kept = usable.filter((copy) => !copy.withdrawal_status);
  // Withdrawn copies last: the service refuses them, and says why.
  return (
    choose(kept.filter(isOwn)) ??
    choose(kept.filter(isWithin)) ??
    choose(usable.filter(isOwn)) ??
    choose(usable.filter(isWithin))
  );
}
