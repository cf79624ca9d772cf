import type { Store } from '../store';
import type { RelayPoint } from './relayPoints';

/** Whether members can use a relay point. One at a home needs its member to be active. */
export const isInService = ({ accounts }: Store, { is_active, type, member_id }: RelayPoint) =>
  is_active &&
  (type !== 'member' ||
    !member_id ||
    accounts.some(({ id, status }) => id === member_id && status === 'active'));
