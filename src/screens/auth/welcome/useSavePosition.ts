import { apiErrorMessage } from '../../../api/errors';
import { members } from '../../../api/members';
import { useAuth } from '../../../app/AuthProvider';
import { useTapGuard } from '../../../components/buttons/useTapGuard';
import { useToast } from '../../../feedback/ToastProvider';
import { reverseGeocodeQuartier } from '../../../utils/geocoding';

interface Position {
  latitude: number;
  longitude: number;
}

/** Saves a position in the member's record, with the name of its district where no city is known. */
export function useSavePosition() {
  const { user, refreshUser } = useAuth();
  const { showToast } = useToast();

  const save = async (position: Position) => {
    showToast('Position reçue — enregistrement…', 'success');
    const found = await reverseGeocodeQuartier(position.latitude, position.longitude);
    const place = found?.localite ?? '';
    const isCityMissing = !user?.city?.trim();
    try {
      const { success, message } = await members.updateMe({
        ...position,
        ...(place && isCityMissing && { city: place }),
      });
      if (success) {
        await refreshUser();
        showToast(place ? `Position enregistrée — ${place}` : 'Position enregistrée', 'success');
      } else {
        showToast(
          message || "Impossible d'enregistrer la position. Réessayez depuis votre profil.",
          'error',
        );
      }
    } catch (error) {
      showToast(apiErrorMessage(error), 'error');
    }
  };

  return useTapGuard(save);
}
