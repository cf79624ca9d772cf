import { useEffect, useEffectEvent, useState } from 'react';

import { apiErrorMessage } from '../../../api/client/errors';
import type { Position } from '../../../api/places';
import { useToast } from '../../../feedback/useToast';
import { usePickedPoint } from '../../../hooks/usePickedPoint';
import { inOrder } from '../../../platform/device/signedIn';
import { reverseGeocodeQuartier } from '../../../utils/geocoding';
import { isSamePlace } from './profileForm';
import type { ProfileForm } from './useProfileForm';
import { useSaveProfile } from './useSaveProfile';

/** A position from the map, with the form as it stood when the member came back. */
interface PickedPosition {
  position: Position;
  city: string;
  wasEditing: boolean;
}

/** One position at a time: sent together, an earlier one could arrive last, and stay. */
const inTurn = inOrder();

/**
 * Takes the position that the location picker hands back, and looks up its town. While the profile
 * is being edited both wait in the form; else they are saved at once.
 */
export function usePickedPosition(form: ProfileForm): { isLocating: boolean } {
  const { showToast } = useToast();
  const save = useSaveProfile();
  const [latest, setLatest] = useState<PickedPosition | null>(null);
  const { values } = form;
  usePickedPoint((position) => {
    form.change({ position });
    setLatest({ position, city: values.city, wasEditing: form.isEditing });
  });

  const pin = ({ position, city }: PickedPosition, town: string) => {
    // A town that the member has typed stays.
    const isTownOpen = town && !city.trim() && !values.city.trim();
    return save(
      {
        latitude: position.lat,
        longitude: position.lng,
        ...(isTownOpen && { city: town }),
      },
      {
        // A key of its own: the town of an earlier position may still be on its way.
        key: `${position.lat} ${position.lng}`,
        done: town ? `Position enregistrée — ${town}` : 'Position enregistrée',
        refusal: "Impossible d'enregistrer la position. Réessayez depuis votre profil.",
        failure: apiErrorMessage,
      },
    );
  };

  /** A position that could not be saved must not go along with the next change of the profile. */
  const drop = useEffectEvent(({ position }: PickedPosition) => {
    if (isSamePlace(values.position, position)) form.reset('position');
  });

  const settle = useEffectEvent(async (pick: PickedPosition, town: string) => {
    const { position, city, wasEditing } = pick;
    if (pick !== latest) return;
    const isEditing = form.isEditing && !form.isSending;
    // Leaving the form without saving resets its position: the town is not wanted then either.
    const isTownWanted = town !== '' && isSamePlace(values.position, position);
    if (!isEditing && !wasEditing) {
      if (!(await inTurn(() => pin(pick, town)))) drop(pick);
    } else if (isTownWanted && values.city !== city) {
      showToast(`Position épinglée (${town})`);
    } else if (isTownWanted && isEditing) {
      form.change({ city: town });
      showToast(`Lieu détecté : ${town} — pensez à enregistrer`);
    } else if (isTownWanted) {
      await save(
        { city: town },
        {
          done: `Localité enregistrée : ${town}`,
          refusal: "Ville non enregistrée — réessayez depuis l'édition du profil.",
          failure: apiErrorMessage,
        },
      );
    }
    setLatest((known) => (known === pick ? null : known));
  });
  useEffect(() => {
    if (!latest) return;
    const { lat, lng } = latest.position;
    void reverseGeocodeQuartier(lat, lng).then((place) => settle(latest, place?.localite ?? ''));
  }, [latest]);

  return { isLocating: latest !== null };
}
