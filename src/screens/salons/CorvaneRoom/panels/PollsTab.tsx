import type { FC } from 'react';

import type { SalonPanelProps } from '../../shared/useSalon';

/** The salon's polls. */
export const PollsTab: FC<SalonPanelProps> = () => null;
