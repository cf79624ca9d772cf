import { useState } from 'react';

import { accountPictures } from '../../../api/accountPictures';
import type { RegistrationResult } from '../../../api/auth';
import { useToast } from '../../../feedback/useToast';
import { useForm } from '../../../hooks/useForm';
import { useAuth } from '../../../session/AuthProvider';
import { haptic } from '../../../utils/haptic';
import { savePendingCode } from './pendingCode';
import { useUploadedPicture } from './PictureField';
import { emptyForm, type RegistrationForm, validate } from './registrationForm';

const tooLarge = (what: string) =>
  `${what} dépasse 1 Mo. Choisissez une image plus légère ou prenez une photo en plus basse résolution.`;

export type Registration = ReturnType<typeof useRegistration>;

/** Belongs to the page, not to the form's step: a member who comes back to the form finds it filled in. */
export function useRegistration(phone = '') {
  const { register } = useAuth();
  const { showToast } = useToast();
  const form = useForm({ start: { ...emptyForm, phone }, check: validate });
  const [isAccepted, setAccepted] = useState(false);
  const avatar = useUploadedPicture({
    pick: { crop: [1, 1], quality: 0.8, field: 'avatar' },
    preset: 'avatar',
    tooLargeText: tooLarge('La photo'),
    send: accountPictures.sendAvatar,
    answerField: 'avatar_url',
  });
  const residenceDoc = useUploadedPicture({
    pick: { quality: 0.7, field: 'residence' },
    preset: 'event',
    tooLargeText: tooLarge('Le fichier'),
    send: accountPictures.sendResidenceDoc,
    answerField: 'residence_doc_url',
  });

  const refuse = (message: string, kind: 'warning' | 'error' = 'warning') => {
    void haptic(kind);
    showToast(message, 'error');
    return null;
  };

  const send = async (values: RegistrationForm): Promise<RegistrationResult | null> => {
    if (!isAccepted) return refuse("Vous devez accepter les Conditions d'utilisation");
    const photo = await avatar.upload();
    // The registration goes on without a photo.
    if (!photo.url) refuse(`Impossible de télécharger la photo. ${photo.reason}`);
    const certificate = await residenceDoc.upload();
    if (!certificate.url) {
      return refuse(`Impossible de télécharger le certificat. ${certificate.reason}`, 'error');
    }
    void haptic('medium');
    const { name, email, password, phone, city, ageRange } = values;
    try {
      const result = await register({
        name,
        email: email.trim(),
        password,
        phone,
        city,
        avatar_url: photo.url,
        residence_doc_url: certificate.url,
        ageRange,
      });
      // Stored here, since the member may have left the page: it then opens again on the step for the code.
      if (!result.otpSkipped) await savePendingCode(result.userId, phone, !!result.smsSent);
      return result;
    } catch (error) {
      return refuse(error instanceof Error ? error.message : 'Inscription échouée', 'error');
    }
  };

  const submit = async (onRegistered: (result: RegistrationResult) => void) => {
    if (!avatar.isPicked) {
      refuse("Une photo de profil est requise pour l'inscription.");
      avatar.bringIntoView();
    } else if (!residenceDoc.isPicked) {
      refuse("Le certificat de résidence ou CIN est obligatoire pour l'inscription.");
      residenceDoc.bringIntoView();
    } else {
      const result = await form.submit(send);
      if (result) onRegistered(result);
    }
  };

  const isStarted = form.isDirty || avatar.isPicked || residenceDoc.isPicked;

  return { form, isStarted, isAccepted, setAccepted, avatar, residenceDoc, submit };
}
