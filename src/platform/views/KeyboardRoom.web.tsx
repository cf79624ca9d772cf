import type { ReactNode } from 'react';

interface Props {
  isInFront?: boolean;
  isWindow?: boolean;
  children: ReactNode;
}

/** Browsers make the page smaller themselves. */
export const KeyboardRoom = ({ children }: Props) => <>{children}</>;
