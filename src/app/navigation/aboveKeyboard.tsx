import type { ReactElement } from 'react';

import { useIsInFront } from '../../hooks/useIsInFront';
import { KeyboardRoom } from '../../platform/views/KeyboardRoom';

interface Props {
  children: ReactElement;
}

const PageRoom = ({ children }: Props) => (
  <KeyboardRoom isInFront={useIsInFront()}>{children}</KeyboardRoom>
);

/** For a navigator's `screenLayout`, which is called like a plain function: hooks need a component. */
export const aboveKeyboard = (page: Props) => <PageRoom {...page} />;
