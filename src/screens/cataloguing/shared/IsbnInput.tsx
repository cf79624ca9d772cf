import type { ComponentProps } from 'react';

import { Input } from '../../../components/inputs/Input';

/** The ISBN of an older book may end in X, which number keyboards lack. */
export const IsbnInput = (props: ComponentProps<typeof Input>) => (
  <Input autoCapitalize="characters" autoCorrect={false} {...props} />
);
