import type { User } from '../../../api/auth';
import type { BookCopy } from '../../../api/books';

type Holder = Pick<User, 'id' | 'uuid' | 'relay_depot_id'>;

/**
 * The copy of a title that a member can hand over: one that they hold, else one in their own relay point or without a
 * known place. None that somebody else holds.
 */
export function copyToPass(copies: BookCopy[], member: Holder): BookCopy | undefined {
  const isOwn = (copy: BookCopy) =>
    copy.holder_uuid === member.uuid || copy.current_holder_id === member.id;
  const isWithin = ({
    holder_uuid: holder,
    current_holder_id: id,
    current_depot_id: depot,
  }: BookCopy) => !holder && !id && (!depot || depot === member.relay_depot_id);
  /** The service refuses withdrawn and lent copies, and says why. Those without a known place may be the head office's. */
  const drawbacks = (copy: BookCopy) =>
    [
      !isOwn(copy) && !copy.current_depot_id,
      !!copy.withdrawal_status,
      !copy.is_available,
      !isOwn(copy),
    ]
      .map(Number)
      .join('');
  return copies
    .filter((copy) => copy.uuid && (isOwn(copy) || isWithin(copy)))
    .sort((a, b) => drawbacks(a).localeCompare(drawbacks(b)))[0];
}
