import { useEffect, useEffectEvent, useState } from 'react';

import { apiErrorMessage } from '../../../api/errors';
import type { Position } from '../../../api/places';
import { currentSession } from '../../../api/session';
import { usePickedPoint } from '../../../app/navigation/usePickedPoint';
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
  const { showToast } = useToast();
  const save = useSaveProfile();
  /** What is being looked up and saved. */
  const [latest, setLatest] = useState<Pick | null>(null);
  const { values } = form;
  usePickedPoint((position) => {
    form.change({ position });
    setLatest({
      position,
      city: values.city,
      wasEditing: form.isEditing,
      session: currentSession(),
    });
  });

  const pin = ({ position, city }: Pick, town: string) => {
    // A town that the member has given stays.
    const isTownOpen = town && !city.trim() && !values.city.trim();
    return save(
      {
        latitude: position.lat,
        longitude: position.lng,
        ...(isTownOpen && { city: town }),
      },
      {
        // A place picked while the one before is still on its way is saved too.
        key: `${position.lat} ${position.lng}`,
        done: town ? `Position enregistrée — ${town}` : 'Position enregistrée',
        refusal: "Impossible d'enregistrer la position. Réessayez depuis votre profil.",
        failure: apiErrorMessage,
      },
    );
  };

  const settle = useEffectEvent(async (pick: Pick, town: string) => {
    const { position, city, wasEditing, session } = pick;
    if (pick !== latest || session !== currentSession()) return;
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
    setLatest((known) => (known === pick ? null : known));
  });
  useEffect(() => {
    if (!latest) return;
    const { lat, lng } = latest.position;
    void reverseGeocodeQuartier(lat, lng).then((place) => settle(latest, place?.localite ?? ''));
  }, [latest]);

  return latest !== null;
}
