import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { apiErrorMessage } from '../../../api/errors';
import type { Position } from '../../../api/places';
import { currentSession } from '../../../api/session';
import type { TabParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';
import { reverseGeocodeQuartier } from '../../../utils/geocoding';
import { isSamePlace } from './profileForm';
import type { ProfileForm } from './useProfileForm';
import { useSaveProfile } from './useSaveProfile';

/** How things stood when the member came back from the map. */
interface Pick {
  position: Position;
  city: string;
  wasEditing: boolean;
  session: number;
}

/**
 * Takes the position that the location picker hands back, and looks up its town. While the profile is
 * being edited both wait in the form; else they are saved at once. Tells whether it is at it.
 */
export function usePickedPosition(form: ProfileForm): boolean {
  const { params } = useRoute<RouteProp<TabParams, 'Profile'>>();
  const navigation = useAppNavigation();
  const { showToast } = useToast();
  const save = useSaveProfile();
  const { pickedLat, pickedLng } = params ?? {};
  // Only the picker brings numbers: a link's texts must not move the member.
  const isPicked = typeof pickedLat === 'number' && typeof pickedLng === 'number';
  const picked = isPicked ? { lat: pickedLat, lng: pickedLng } : null;
  /** What is being looked up and saved. */
  const [latest, setLatest] = useState<Position | null>(null);
  if (picked && !isSamePlace(picked, latest)) setLatest(picked);
  const { values } = form;

  /** The form follows the record again, unless another place has been picked meanwhile. */
  const release = useEffectEvent((position: Position) => {
    if (isSamePlace(values.position, position)) form.reset('position');
  });
  const pin = useEffectEvent(async ({ position, city }: Pick, town: string) => {
    // A town that the member has given stays.
    const isTownOpen = town && !city.trim() && !values.city.trim();
    const answer = await save(
      {
        latitude: position.lat,
        longitude: position.lng,
        ...(isTownOpen && { city: town }),
      },
      {
        done: town ? `Position enregistrée — ${town}` : 'Position enregistrée',
        refusal: "Impossible d'enregistrer la position. Réessayez depuis votre profil.",
        failure: apiErrorMessage,
      },
    );
    if (answer) release(position);
  });

  const settle = useEffectEvent(async (pick: Pick, town: string) => {
    const { position, city, wasEditing, session } = pick;
    if (!isSamePlace(latest, position) || session !== currentSession()) return;
    const isEditing = form.isEditing && !form.isSending;
    if (!isEditing && !wasEditing) {
      await pin(pick, town);
    } else if (town && values.city !== city) {
      showToast(`Position épinglée (${town})`);
    } else if (town && isEditing) {
      form.change({ city: town });
      showToast(`Lieu détecté : ${town} — pensez à enregistrer`);
    } else if (town && isSamePlace(values.position, position)) {
      await save(
        { city: town },
        {
          done: `Localité enregistrée : ${town}`,
          refusal: "Ville non enregistrée — réessayez depuis l'édition du profil.",
          failure: apiErrorMessage,
        },
      );
    } else if (town) {
      showToast(`Position épinglée (${town})`);
    }
    setLatest((known) => (isSamePlace(known, position) ? null : known));
  });

  const take = useEffectEvent((position: Position): Pick => {
    navigation.setParams({ pickedLat: undefined, pickedLng: undefined });
    form.change({ position });
    return { position, city: values.city, wasEditing: form.isEditing, session: currentSession() };
  });
  useEffect(() => {
    if (!isPicked) return;
    const pick = take({ lat: pickedLat, lng: pickedLng });
    void reverseGeocodeQuartier(pickedLat, pickedLng).then((place) =>
      settle(pick, place?.localite ?? ''),
    );
  }, [isPicked, pickedLat, pickedLng]);

  return latest !== null;
}
