import type { ReactNode } from 'react';
import { View } from 'react-native';

import { useIsInFront } from '../../../hooks/useIsInFront';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import { BeatingView, type Beat } from '../../../platform/views/BeatingView';

const RHYTHMS = {
  flame: [
    [1.12, 400, 'out'],
    [0.96, 350, 'inOut'],
    [1.05, 300, 'out'],
    [1, 550, 'inOut'],
  ],
  trend: [
    [1.18, 500, 'out'],
    [1, 650, 'inOut'],
  ],
  score: [
    [1.08, 420, 'out'],
    [1, 380, 'inOut'],
    [1.04, 300, 'out'],
    [1, 520, 'inOut'],
  ],
} satisfies Record<string, Beat[]>;

interface Props {
  rhythm: keyof typeof RHYTHMS;
  children: ReactNode;
}

export function Beating({ rhythm, children }: Props) {
  const isInFront = useIsInFront();
  const reduceMotion = useReduceMotion();
  if (reduceMotion || !isInFront) return <View>{children}</View>;
  return <BeatingView beats={RHYTHMS[rhythm]}>{children}</BeatingView>;
}
