import type { ReactElement } from 'react';

import { useIsInFront } from '../../hooks/useIsInFront';
import { KeyboardRoom } from '../../platform/views/KeyboardRoom';

interface Props {
  children: ReactElement;
}

const PageRoom = ({ children }: Props) => (
  <KeyboardRoom isInFront={useIsInFront()}>{children}</KeyboardRoom>
);

/** A navigator's `screenLayout`, which it calls like a plain function. */
export const aboveKeyboard = (page: Props) => <PageRoom {...page} />;
