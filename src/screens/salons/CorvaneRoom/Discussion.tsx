import type { FC } from 'react';

import type { SalonPanelProps } from '../shared/useSalon';

interface Props extends SalonPanelProps {
  isKeyboardOpen: boolean;
  /** The message to bring into view. */
  wanted: { uuid: string } | null;
}

/** What the members write, and the field to write in. */
export const Discussion: FC<Props> = () => null;
