import { isAdmin, type User } from '../../../api/auth';
import { salons, type Salon } from '../../../api/salons';
import { useRecord, type RecordOptions } from '../../../hooks/useRecord';
import { useAuth } from '../../../session/AuthProvider';

export interface SalonPanelProps {
  salon: Salon;
  isMod: boolean;
  isArchived: boolean;
}

const isMemberOf = ({ my_role: role, is_private: isPrivate }: Salon) =>
  !!role || isPrivate === false;

const isModeratorOf = ({ my_role: role, creator_uuid: creator }: Salon, user: User | null) =>
  role === 'moderator' || isAdmin(user) || (!!creator && creator === user?.uuid);

interface Options extends Pick<RecordOptions<Salon>, 'toastFor'> {
  /** The salon's row in a list. Its members see the row's facts until the record has loaded. */
  listed?: Salon;
}

/**
 * A salon's record, and the member's rights in it. All callers share one record: `change` shows at once
 * in each of them.
 */
export function useSalon(uuid: string, { listed, ...options }: Options = {}) {
  const { user } = useAuth();
  const record = useRecord(['salon', uuid], () => salons.get(uuid), {
    shows: [`salons ${uuid}`],
    freshFor: 0,
    mayBeDeleted: true,
    refusal: 'Impossible de charger ce salon.',
    ...options,
  });
  const salon = record.data ?? (record.isLoading && listed?.my_role ? listed : undefined);
  const isMember = !!salon && isMemberOf(salon);
  return {
    ...record,
    salon,
    isWhole: !!record.data,
    isMember,
    /** Not always a member: the association's administrators look after every salon. */
    isMod: !!salon && isModeratorOf(salon, user),
    isArchived: !!salon?.is_archived,
    hasPendingInvite: !isMember && salon?.my_invitation_status === 'pending',
  };
}

export type SalonRecord = ReturnType<typeof useSalon>;
