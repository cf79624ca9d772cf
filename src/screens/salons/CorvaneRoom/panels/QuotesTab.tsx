import type { FC } from 'react';

import type { SalonPanelProps } from '../../shared/useSalon';

/** The passages that members have saved. */
export const QuotesTab: FC<SalonPanelProps> = () => null;
