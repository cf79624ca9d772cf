import type { FC } from 'react';

import type { SalonPanelProps } from '../../shared/useSalon';

/** The salon's dates, below the ratings. */
export const EventsPanel: FC<SalonPanelProps> = () => null;
