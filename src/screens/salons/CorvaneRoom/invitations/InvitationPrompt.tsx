import type { FC } from 'react';

import type { Salon } from '../../../../api/salons';

interface Props {
  salon: Salon;
}

/** In the room's place for a member who is invited: accepts, or declines and leaves. */
export const InvitationPrompt: FC<Props> = () => null;
