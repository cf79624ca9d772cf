import { useNavigation } from '@react-navigation/native';
import { Linking } from 'react-native';

import type { Depot, Position } from '../../../api/places';
import { useToast } from '../../../feedback/useToast';
import { mapsLink, phoneLink } from '../../../utils/outsideLinks';
import { addressLine } from '../../../utils/positions';

const NUMBER = /^[\d+\-\s()]+$/;

type Place = Partial<Record<keyof Pick<Depot, 'name' | 'address' | 'city'>, string | null>>;

export function useRelayLinks() {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const tell = (failure?: string) => {
    if (failure) showToast(failure, 'error');
  };
  return {
    call: (phone: string, failure?: string) => {
      if (NUMBER.test(phone)) Linking.openURL(phoneLink(phone)).catch(() => tell(failure));
      else tell('Numéro de téléphone invalide');
    },
    /** When the app's own map does not open, the place is searched on a map website. */
    openMap: ({ name, address, city }: Place, at: Position | null) => {
      const focus = at && {
        focusLat: at.lat,
        focusLng: at.lng,
        focusLabel: name ?? '',
        focusSub: addressLine({ address, city }),
      };
      try {
        navigation.navigate('Map', focus ?? undefined);
      } catch {
        Linking.openURL(mapsLink(name, address, city)).catch(() =>
          tell("Impossible d'ouvrir la carte"),
        );
      }
    },
  };
}
