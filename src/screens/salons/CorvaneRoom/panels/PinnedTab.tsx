import type { FC } from 'react';

import type { SalonPanelProps } from '../../shared/useSalon';

interface Props extends SalonPanelProps {
  /** Shows the message in the discussion. */
  onJumpToMessage: (uuid: string) => void;
}

/** The messages that the moderators keep at hand. */
export const PinnedTab: FC<Props> = () => null;
