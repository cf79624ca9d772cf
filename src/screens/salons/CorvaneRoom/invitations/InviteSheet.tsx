import type { FC } from 'react';

import type { Salon } from '../../../../api/salons';

interface Props {
  salon: Salon;
  visible: boolean;
  onClose: () => void;
}

/** The moderators' friends who are not in the salon yet. */
export const InviteSheet: FC<Props> = () => null;
