import { useState } from 'react';

import type { ApiResponse } from '../../../api/client';
import { useAuth } from '../../../app/AuthProvider';
import { useToast } from '../../../feedback/ToastProvider';
import { askForGallery, isTooLarge, pickPicture, type Picture } from '../../../utils/pictures';

export interface PictureChange {
  options: Parameters<typeof pickPicture>[0];
  send: (picture: Picture) => Promise<ApiResponse>;
  doneText: string;
  tooLargeText: string;
}

/** Replaces one of the pictures that came with the registration. */
export function usePictureChange({ options, send, doneText, tooLargeText }: PictureChange) {
  const { refreshUser } = useAuth();
  const { showToast } = useToast();
  const [isSending, setSending] = useState(false);

  const upload = async (picture: Picture) => {
    setSending(true);
    try {
      const { success, message } = await send(picture);
      if (success) {
        showToast(doneText, 'success');
        await refreshUser();
      } else {
        showToast(message || 'Erreur upload.', 'error');
      }
    } catch {
      showToast('Erreur reseau.', 'error');
    }
    setSending(false);
  };

  const change = async () => {
    if (!(await askForGallery())) {
      showToast('Permission galerie refusee.', 'error');
      return;
    }
    const picture = await pickPicture(options);
    if (!picture) return;
    if (isTooLarge(picture)) showToast(tooLargeText, 'error');
    else await upload(picture);
  };

  return { isSending, change };
}
