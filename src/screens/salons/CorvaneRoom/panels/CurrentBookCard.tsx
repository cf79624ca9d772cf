import type { FC } from 'react';

import type { SalonPanelProps } from '../../shared/useSalon';

interface Props extends SalonPanelProps {
  /** The room is small: the card hides, a sheet that it has opened stays. */
  isKeyboardOpen: boolean;
}

/** The book that the salon reads now, above the tabs: its page, and for moderators the choice of another. */
export const CurrentBookCard: FC<Props> = () => null;
