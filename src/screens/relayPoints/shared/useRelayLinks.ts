import { useNavigation } from '@react-navigation/native';
import { Linking } from 'react-native';

import { useToast } from '../../../feedback/useToast';
import { mapsLink, phoneLink } from '../../../utils/outsideLinks';

const NUMBER = /^[\d+\-\s()]+$/;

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
    /**
     * When the app's own map does not open, `place` (name, address, town) is searched on a map website.
     */
    openMap: (...place: (string | null | undefined)[]) => {
      try {
        navigation.navigate('Map');
      } catch {
        Linking.openURL(mapsLink(...place)).catch(() => tell("Impossible d'ouvrir la carte"));
      }
    },
  };
}
