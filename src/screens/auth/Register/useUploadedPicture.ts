import { useState } from 'react';

import type { ApiResponse } from '../../../api/client';
import { useToast } from '../../../feedback/ToastProvider';
import { type Picture, isTooLarge, pickPicture } from '../../../utils/pictures';

interface Options<Field extends string> {
  pick: Parameters<typeof pickPicture>[0];
  tooLargeText: string;
  send: (picture: Picture) => Promise<ApiResponse<Partial<Record<Field, string>>>>;
  /** Where the service's answer holds the picture's address. */
  field: Field;
}

export type UploadedPicture = ReturnType<typeof useUploadedPicture>;

/** A picture chosen in the form, and sent once when the form is. */
export function useUploadedPicture<Field extends string>({
  pick: pickOptions,
  tooLargeText,
  send,
  field,
}: Options<Field>) {
  const { showToast } = useToast();
  const [picked, setPicked] = useState<Picture | null>(null);
  const [url, setUrl] = useState<string | null>(null);
  const [isSending, setSending] = useState(false);

  const pick = async () => {
    try {
      const picture = await pickPicture(pickOptions);
      if (!picture) return;
      if (isTooLarge(picture)) {
        showToast(tooLargeText, 'error');
        return;
      }
      setPicked(picture);
      setUrl(null);
    } catch (error) {
      const reason = (error instanceof Error && error.message) || 'sélection échouée';
      showToast(`Erreur : ${reason}`, 'error');
      setPicked(null);
    }
  };

  /** The address that the service gave, now or at an earlier attempt; null when it gave none. */
  const upload = async () => {
    if (url || !picked) return url;
    setSending(true);
    const answer = await send(picked).catch(() => null);
    const sent = (answer?.success && answer.data?.[field]) || null;
    setUrl(sent);
    setSending(false);
    return sent;
  };

  return { uri: picked?.uri, isPicked: !!picked, isUploaded: !!url, isSending, pick, upload };
}
