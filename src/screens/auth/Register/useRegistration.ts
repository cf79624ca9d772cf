import { useState } from 'react';

import { accountPictures } from '../../../api/accountPictures';
import type { RegistrationResult } from '../../../api/auth';
import { useAuth } from '../../../app/AuthProvider';
import { useToast } from '../../../feedback/ToastProvider';
import { haptic } from '../../../utils/haptic';
import { useUploadedPicture } from './useUploadedPicture';
import { type FormErrors, type RegistrationForm, validate } from './registrationForm';

const tooLarge = (what: string) =>
  `${what} dépasse 1 Mo. Choisissez une image plus légère ou prenez une photo en plus basse résolution.`;

export type RegistrationState = ReturnType<typeof useRegistration>;

interface Options {
  form: RegistrationForm;
  change: (changes: Partial<RegistrationForm>) => void;
  onRegistered: (result: RegistrationResult) => void;
}

/** What belongs to the form for the screen's whole life, and its way to the service. */
export function useRegistration({ form, change, onRegistered }: Options) {
  const { register } = useAuth();
  const { showToast } = useToast();
  const [errors, setErrors] = useState<FormErrors>({});
  const [isAccepted, setAccepted] = useState(false);
  const [isSubmitting, setSubmitting] = useState(false);
  const avatar = useUploadedPicture({
    pick: { crop: [1, 1], quality: 0.8 },
    tooLargeText: tooLarge('La photo'),
    send: accountPictures.sendAvatar,
    field: 'avatar_url',
  });
  const residenceDoc = useUploadedPicture({
    pick: { quality: 0.7 },
    tooLargeText: tooLarge('Le fichier'),
    send: accountPictures.sendResidenceDoc,
    field: 'residence_doc_url',
  });

  const refuse = (message: string, kind: 'warning' | 'error' = 'warning') => {
    void haptic(kind);
    showToast(message, 'error');
  };

  const submit = async () => {
    if (!avatar.isPicked && !avatar.isUploaded) {
      refuse("Une photo de profil est requise pour l'inscription.");
      return;
    }
    if (!residenceDoc.isPicked && !residenceDoc.isUploaded) {
      refuse("Le certificat de résidence ou CIN est obligatoire pour l'inscription.");
      return;
    }
    const found = validate(form);
    setErrors(found);
    if (Object.keys(found).length > 0) {
      void haptic('warning');
      return;
    }
    if (!isAccepted) {
      refuse("Vous devez accepter les Conditions d'utilisation");
      return;
    }
    await send();
  };

  const send = async () => {
    const avatarUrl = await avatar.upload();
    if (!avatarUrl) {
      refuse('Impossible de télécharger la photo. Vérifiez votre connexion et réessayez.');
    }
    const residenceDocUrl = await residenceDoc.upload();
    if (!residenceDocUrl) {
      refuse(
        'Impossible de télécharger le certificat. Vérifiez votre connexion et réessayez.',
        'error',
      );
      return;
    }
    setSubmitting(true);
    void haptic('medium');
    const { name, email, password, phone, city, ageRange } = form;
    try {
      const result = await register({
        name,
        email,
        password,
        phone,
        city,
        avatar_url: avatarUrl,
        residence_doc_url: residenceDocUrl,
        ageRange,
      });
      onRegistered(result);
    } catch (error) {
      refuse(error instanceof Error ? error.message : 'Inscription échouée', 'error');
    }
    setSubmitting(false);
  };

  return {
    form,
    change,
    errors,
    isAccepted,
    setAccepted,
    avatar,
    residenceDoc,
    isSubmitting,
    submit,
  };
}
