import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import type { Position } from '../api/places';

/** The location picker's answer, as parameters of the page that opened it. */
export interface Picked {
  pickedLat?: number;
  pickedLng?: number;
}

export function usePickedPoint(take: (point: Position) => void): void {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<{ page: Picked | undefined }>>();
  const { pickedLat: lat, pickedLng: lng } = params ?? {};
  const apply = useEffectEvent(() => {
    // A link can set these parameters too, but as texts: only the picker's numbers count.
    if (typeof lat !== 'number' || typeof lng !== 'number') return;
    navigation.setParams({ pickedLat: undefined, pickedLng: undefined });
    take({ lat, lng });
  });
  useEffect(() => apply(), [lat, lng]);
}
