import type { ComponentProps } from 'react';

import { BottomSheet } from '../../../components/sheets/BottomSheet';

type Props = Omit<ComponentProps<typeof BottomSheet>, 'closeLabel' | 'staysOnOutsideTap' | 'dimColor'>;

/** The sheets of a salon's room are as tall as their content, and stay open on taps beside them. */
export const SalonSheet = (sheet: Props) => (
  <BottomSheet
    maxHeight="88%"
    {...sheet}
    closeLabel="Fermer"
    staysOnOutsideTap
    dimColor="rgba(0,0,0,0.55)"
  />
);
