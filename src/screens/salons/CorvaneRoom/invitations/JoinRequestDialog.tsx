import type { FC } from 'react';

import type { Salon } from '../../../../api/salons';

interface Props {
  salon: Salon;
  /** Who asks to join; nothing is open without. */
  requester?: { uuid?: string; name?: string };
  onClose: () => void;
}

/** Somebody asks to join: accept or refuse. */
export const JoinRequestDialog: FC<Props> = () => null;
