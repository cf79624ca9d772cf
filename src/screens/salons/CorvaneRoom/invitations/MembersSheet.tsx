import type { FC } from 'react';

import type { Salon } from '../../../../api/salons';

interface Props {
  salon: Salon;
  isArchived: boolean;
  visible: boolean;
  onClose: () => void;
}

/** The salon's members, whom its moderators can exclude. */
export const MembersSheet: FC<Props> = () => null;
