import { useRef, useState } from 'react';

import type { Position } from '../../../api/places';
import { useToast } from '../../../feedback/useToast';
import { findDevice, type NoPosition } from '../../../utils/devicePosition';
import { reverseGeocodeQuartier, searchAddress } from '../../../utils/geocoding';

/** How long the phone may look for itself, in milliseconds. */
const LONGEST_SEARCH = 10_000;

const BY_HAND = 'Choisissez manuellement sur la carte.';
const LOST: Record<NoPosition, string> = {
  refused: `Permission de localisation refusée. ${BY_HAND}`,
  slow: `Géolocalisation trop lente. ${BY_HAND}`,
  unavailable: `Géolocalisation indisponible. ${BY_HAND}`,
};

interface Place {
  address: string;
  /** The address that a look-up has filled in last. */
  foundAddress: string;
  position: Position | null;
  /** The district, as the last look-up named it. */
  district: string;
  /** Whether the last look-up found something; null while there is nothing to say of it. */
  status: 'ok' | 'fail' | null;
  isPhoneLost: boolean;
  /** What is being looked up now. */
  search: 'address' | 'phone' | 'map' | null;
}

const NOWHERE: Place = {
  address: '',
  foundAddress: '',
  position: null,
  district: '',
  status: null,
  isPhoneLost: false,
  search: null,
};

/**
 * Where a relay point is: by its address, by the phone's position or by a point of the map. Only what
 * was asked for last writes; an earlier look-up that ends late is let go.
 */
export function usePointPlace() {
  const { showToast } = useToast();
  const [place, setPlace] = useState(NOWHERE);
  const latest = useRef(0);

  const change = (changes: Partial<Place>) => setPlace((known) => ({ ...known, ...changes }));

  /** Gives what tells whether the look-up still counts. */
  const begin = (search: Place['search'], changes: Partial<Place> = {}) => {
    latest.current += 1;
    const mine = latest.current;
    change({ search, status: null, ...changes });
    return () => mine === latest.current;
  };
  const stop = () => {
    latest.current += 1;
    change({ search: null });
  };

  /** Names a position that is known already. An address that was typed stays. */
  const nameIt = async ({ lat, lng }: Position, isLatest: () => boolean) => {
    const found = await reverseGeocodeQuartier(lat, lng);
    if (!isLatest()) return undefined;
    setPlace((known) => {
      const isTyped = known.address.trim() !== '' && known.address !== known.foundAddress;
      const address = (!isTyped && found?.displayName) || known.address;
      return {
        ...known,
        address,
        foundAddress: isTyped ? known.foundAddress : address,
        district: found?.quartier || known.district,
        status: 'ok',
        search: null,
      };
    });
    return found && (found.quartier || 'quartier inconnu');
  };

  return {
    ...place,
    clear: () => {
      stop();
      setPlace(NOWHERE);
    },
    stop,

    typeAddress: (address: string) => {
      // What is being looked up is another address by now.
      if (place.search === 'address') stop();
      change({ address, status: null });
    },

    findAddress: async () => {
      if (!place.address.trim()) {
        showToast('Saisir une adresse déabord', 'error');
        return;
      }
      const isLatest = begin('address');
      const [found] = await searchAddress(place.address, { limit: 1, countrycodes: '' });
      if (!isLatest()) return;
      const position = found ? { lat: found.latitude, lng: found.longitude } : null;
      change({ position, status: position ? 'ok' : 'fail', search: null });
    },

    findPhone: async () => {
      const isLatest = begin('phone', { isPhoneLost: false });
      const position = await findDevice(LONGEST_SEARCH);
      if (!isLatest()) return;
      if (typeof position === 'string') {
        const status = position === 'refused' ? null : 'fail';
        change({ status, isPhoneLost: true, search: null });
        showToast(LOST[position], 'error');
        return;
      }
      change({ position });
      const district = await nameIt(position, isLatest);
      if (district === undefined) return;
      showToast(district ? `Position : ${district}` : 'Position acquise (quartier indéterminé)');
    },

    takePoint: async (position: Position) => {
      const isLatest = begin('map', { position, isPhoneLost: false });
      showToast("Position épinglée. Recherche de l'adresse…");
      const district = await nameIt(position, isLatest);
      if (district === undefined) return;
      showToast(
        district ? `Adresse : ${district}` : 'Adresse introuvable — veuillez la saisir manuellement.',
      );
    },
  };
}

export type PointPlace = ReturnType<typeof usePointPlace>;
