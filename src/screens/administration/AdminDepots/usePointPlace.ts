import { useState } from 'react';

import type { Position } from '../../../api/places';
import { useToast } from '../../../feedback/useToast';
import type { NoPosition } from '../../../utils/devicePosition';
import { searchAddress } from '../../../utils/geocoding';
import { usePlaceSearch } from '../shared/usePlaceSearch';

const BY_HAND = 'Choisissez manuellement sur la carte.';
const LOST: Record<NoPosition, string> = {
  refused: `Permission de localisation refusée. ${BY_HAND}`,
  slow: `Géolocalisation trop lente. ${BY_HAND}`,
  unavailable: `Géolocalisation indisponible. ${BY_HAND}`,
};

interface Place {
  address: string;
  position: Position | null;
  district: string;
  /** The result of the last search, null while the page shows none. */
  status: 'ok' | 'fail' | null;
}

const NOWHERE: Place = { address: '', position: null, district: '', status: null };

export function usePointPlace() {
  const { showToast } = useToast();
  const [place, setPlace] = useState(NOWHERE);
  const change = (changes: Partial<Place>) => setPlace((known) => ({ ...known, ...changes }));

  const { begin, stop, clear, takePoint, findPhone, search, isPhoneLost } = usePlaceSearch({
    onPosition: (position, by) => {
      change({ position, district: '', status: null });
      if (by === 'map') showToast("Position épinglée. Recherche de l'adresse…");
    },
    onNamed: (found, by) => {
      setPlace((known) => ({
        ...known,
        address: found?.displayName || known.address,
        district: found?.quartier ?? '',
        status: 'ok',
      }));
      const district = found && (found.quartier || 'quartier inconnu');
      if (by === 'map') {
        showToast(
          district
            ? `Adresse : ${district}`
            : 'Adresse introuvable — veuillez la saisir manuellement.',
        );
      } else {
        showToast(district ? `Position : ${district}` : 'Position acquise (quartier indéterminé)');
      }
    },
    onPhoneLost: (reason) => {
      change({ status: reason === 'refused' ? null : 'fail' });
      showToast(LOST[reason], 'error');
    },
  });

  return {
    ...place,
    search,
    isPhoneLost,
    stop,
    clear: () => {
      clear();
      setPlace(NOWHERE);
    },
    takePoint,
    findPhone: () => {
      change({ status: null });
      return findPhone();
    },
    typeAddress: (address: string) => {
      if (search === 'address') stop();
      change({ address, status: null });
    },
    findAddress: async () => {
      if (!place.address.trim()) {
        showToast('Saisir une adresse déabord', 'error');
        return;
      }
      const isLatest = begin('address');
      change({ status: null });
      const [found] = await searchAddress(place.address, { limit: 1, countrycodes: '' });
      if (!isLatest()) return;
      stop();
      const position = found ? { lat: found.latitude, lng: found.longitude } : null;
      change({ position, status: position ? 'ok' : 'fail' });
    },
  };
}

export type PointPlace = ReturnType<typeof usePointPlace>;
