import { useEffect, useRef, useState } from 'react';

import type { Position } from '../../../api/places';
import { findDevice, type NoPosition } from '../../../utils/devicePosition';
import { type Quartier, reverseGeocodeQuartier } from '../../../utils/geocoding';

const GPS_PATIENCE_MS = 10_000;

type Search = 'address' | 'phone' | 'map';

interface Options {
  onPosition: (position: Position, by: Search) => void;
  onNamed: (found: Quartier | null, by: Search) => void;
  onPhoneLost: (reason: NoPosition) => void;
}

/**
 * A place by the phone's position or by a point of the map, with its address. Each search replaces the
 * one before, whose answer is dropped.
 */
export function usePlaceSearch({ onPosition, onNamed, onPhoneLost }: Options) {
  const [search, setSearch] = useState<Search | null>(null);
  const [isPhoneLost, setPhoneLost] = useState(false);
  const latest = useRef(0);

  // An answer that comes after the page has closed is ignored.
  useEffect(
    () => () => {
      latest.current += 1;
    },
    [],
  );

  const begin = (next: Search | null) => {
    latest.current += 1;
    const mine = latest.current;
    setSearch(next);
    return () => mine === latest.current;
  };

  const take = async (position: Position, by: Search) => {
    const isLatest = begin(by);
    setPhoneLost(false);
    onPosition(position, by);
    const found = await reverseGeocodeQuartier(position.lat, position.lng);
    if (!isLatest()) return;
    setSearch(null);
    onNamed(found, by);
  };

  return {
    search,
    isPhoneLost,
    begin,
    stop: () => void begin(null),
    clear: () => {
      begin(null);
      setPhoneLost(false);
    },
    takePoint: (position: Position) => void take(position, 'map'),
    findPhone: async () => {
      const isLatest = begin('phone');
      setPhoneLost(false);
      const found = await findDevice(GPS_PATIENCE_MS);
      if (!isLatest()) return;
      if (typeof found !== 'string') return take(found, 'phone');
      setSearch(null);
      setPhoneLost(true);
      onPhoneLost(found);
    },
  };
}
