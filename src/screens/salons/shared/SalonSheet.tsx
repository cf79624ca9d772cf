import type { ComponentProps } from 'react';

import { BottomSheet } from '../../../components/sheets/BottomSheet';

type Props = Omit<
  ComponentProps<typeof BottomSheet>,
  'closeLabel' | 'staysOnOutsideTap' | 'dimColor'
>;

export const SalonSheet = (sheet: Props) => (
  <BottomSheet
    maxHeight="88%"
    {...sheet}
    closeLabel="Fermer"
    staysOnOutsideTap
    dimColor="rgba(0,0,0,0.55)"
  />
);
