/*
 * Takes coordinates from the FindRelay route's params, saves them as the member's position and
 * reports the outcome in a toast. Params are cleared as soon as they are read, so each pick
 * triggers one save.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useMutation } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';

import { apiErrorMessage } from '../../../api/errors';
import { members, type MemberChanges } from '../../../api/members';
import { useAuth } from '../../../app/AuthProvider';
import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';

/** Saves the position that the location picker hands back, once. Tells whether it is being saved. */
export function usePickedPosition(): boolean {
  const { params } = useRoute<RouteProp<MainStackParams, 'FindRelay'>>();
  const navigation = useAppNavigation();
  const { refreshUser } = useAuth();
  const { showToast } = useToast();
  const { pickedLat, pickedLng } = params ?? {};

  // A refusal by the API is returned as text, not thrown, so it arrives in onSuccess; onError gets
  // only exceptions. With networkMode 'always' the mutation runs even when offline and can fail
  // visibly, where the default would pause it.
  const { mutate: save, isPending } = useMutation({
    mutationFn: async (position: MemberChanges) => {
      const { success, message } = await members.updateMe(position);
      if (!success) return message || "Impossible d'enregistrer la position.";
      // Awaited so that isPending lasts, and the success toast waits, until the user carries the
      // new position.
      await refreshUser();
      return null;
    },
    networkMode: 'always',
    onSuccess: (refusal) =>
      refusal
        ? showToast(refusal, 'error')
        : showToast('Position enregistrée — distances actualisées.', 'success'),
    onError: (error) => showToast(apiErrorMessage(error), 'error'),
  });

  const apply = useEffectEvent(() => {
    // Only the picker brings numbers: a link's texts must not move the member.
    if (typeof pickedLat !== 'number' || typeof pickedLng !== 'number') return;
    // Must precede any later run of the effect: the cleared params trigger it again, and the type
    // check then ends it.
    navigation.setParams({ pickedLat: undefined, pickedLng: undefined });
    save({ latitude: pickedLat, longitude: pickedLng });
  });
  useEffect(() => apply(), [pickedLat, pickedLng]);

  return isPending;
}
