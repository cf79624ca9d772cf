import type { FC } from 'react';

import type { SalonPanelProps } from '../../shared/useSalon';

/** What the members think of the salon's book. The room scrolls it together with the dates. */
export const RatingsTab: FC<SalonPanelProps> = () => null;
