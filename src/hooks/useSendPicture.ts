import { useState } from 'react';

import type { ApiResponse } from '../api/client/api';
import { TeziAlert } from '../feedback/TeziAlert';
import { askForGallery, pickPicture, photoForm } from '../platform/device/pictures';
import { haptic } from '../utils/haptic';
import { failureText } from './useSend';

const MEGABYTE = 1048576;
const LARGEST = 5 * MEGABYTE;

interface Options {
  upload: (form: FormData) => Promise<ApiResponse<{ url: string }>>;
  send: (url: string) => Promise<ApiResponse>;
  reload: () => void;
  advice?: string;
}

export function useSendPicture({ upload, send, reload, advice = '' }: Options) {
  const [isSending, setSending] = useState(false);

  const deliver = async (uri: string) => {
    const uploaded = await upload(await photoForm('file', 'photo.jpg', { uri }, 'corvane'));
    const url = uploaded.success && uploaded.data?.url;
    const answer = url ? await send(url) : { ...uploaded, success: false };
    if (answer.success) {
      reload();
      void haptic('success');
    } else TeziAlert.show('Erreur', answer.message || "Impossible d'envoyer la photo.");
  };

  const pick = async () => {
    if (!(await askForGallery())) {
      TeziAlert.show('Permission refusée', "Autorisez l'accès à la galerie dans les réglages.");
      return;
    }
    const picture = await pickPicture({ quality: 0.8 }).catch(() =>
      TeziAlert.show('Erreur', 'Photo indisponible.'),
    );
    if (!picture) return;
    const { uri, bytes = 0 } = picture;
    if (bytes > LARGEST) {
      const megabytes = (bytes / MEGABYTE).toFixed(1);
      TeziAlert.show(
        'Image trop lourde',
        `Cette image pèse ${megabytes} Mo. La taille maximale est de 5 Mo.${advice && ` ${advice}`}`,
      );
      return;
    }
    setSending(true);
    void haptic('light');
    await deliver(uri).catch((error: unknown) => {
      reload();
      TeziAlert.show(
        'Erreur',
        failureText(error, () => "Erreur réseau lors de l'envoi."),
      );
    });
    setSending(false);
  };

  return { isSending, pick };
}
