import { useState, type ReactNode } from 'react';

import { apiErrorMessage } from '../../../api/errors';
import type { ApiResponse } from '../../../api/client';
import { ownAccount } from '../../../api/ownAccount';
import { useAuth } from '../../../app/AuthProvider';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useSend } from '../../../hooks/useSend';
import { SUPPORT_EMAIL } from '../../../utils/supportContacts';
import { DisableDialog, RemoveDialog } from './LeavingDialogs';

/** Leaving the account: for now, for a while, or for good. Each asks first. */
interface AccountActions {
  signOut: () => void;
  disable: () => void;
  remove: () => void;
  /** The forms that ask for the password: they stand in the page. */
  dialogs: ReactNode;
}

const DISABLING = `Contrairement à la suppression, la désactivation est RÉVERSIBLE.

• Vos données (profil, livres, avis, messages, historique) seront CONSERVÉES intégralement.
• Vous ne pourrez plus vous connecter tant que le compte est désactivé.
• Pour réactiver, vous devrez contacter le support (${SUPPORT_EMAIL}) — un administrateur procédera à la réactivation.
• Vous devez avoir rendu tous vos livres en cours avant de désactiver.

Voulez-vous désactiver votre compte ?`;

const REMOVAL = `Cette action est IRRÉVERSIBLE.

• Vos données personnelles (nom, email, téléphone, photos) seront effacées (RGPD).
• Vos avis sur les livres resteront visibles mais attribués à « Compte supprimé ».
• Vos messages privés et messages Corvane seront supprimés.
• Vos amis seront notifiés.
• Vous devez avoir rendu tous vos livres en cours (emprunts et exemplaires en votre possession) avant de supprimer — la suppression sera bloquée sinon.

Confirmez-vous la suppression définitive ?`;

export function useAccountActions(): AccountActions {
  const { logout } = useAuth();
  const { send, isBusy } = useSend();
  const [open, setOpen] = useState<'disable' | 'remove' | null>(null);
  const close = () => setOpen(null);

  /** Once the service has closed the account, the phone lets go of it too. */
  const leave = async (
    request: () => Promise<ApiResponse>,
    texts: { refusal: string; done?: string },
  ) => {
    if (!(await send(request, { ...texts, failure: apiErrorMessage }))) return;
    close();
    await logout();
  };

  const signOut = () =>
    TeziAlert.show({
      title: 'Déconnexion',
      message: 'Voulez-vous vraiment vous déconnecter ?',
      icon: 'log-out',
      buttons: [
        { text: 'Annuler', style: 'cancel' },
        { text: 'Se déconnecter', style: 'destructive', onPress: logout },
      ],
    });
  const disable = () =>
    TeziAlert.show({
      title: 'Désactiver mon compte',
      message: DISABLING,
      icon: 'pause',
      buttons: [
        { text: 'Annuler', style: 'cancel' },
        { text: 'Désactiver', onPress: () => setOpen('disable') },
      ],
    });
  const remove = () =>
    TeziAlert.show({
      title: 'Supprimer mon compte',
      message: REMOVAL,
      icon: 'alert-triangle',
      buttons: [
        { text: 'Annuler', style: 'cancel' },
        { text: 'Supprimer définitivement', style: 'destructive', onPress: () => setOpen('remove') },
      ],
    });

  const dialogs = (
    <>
      <DisableDialog
        visible={open === 'disable'}
        isSending={isBusy()}
        onClose={close}
        onConfirm={(password, reason) =>
          leave(() => ownAccount.disable(password, reason), {
            refusal: 'Erreur lors de la désactivation',
            done: 'Compte désactivé. Contactez le support pour le réactiver.',
          })
        }
      />
      <RemoveDialog
        visible={open === 'remove'}
        isSending={isBusy()}
        onClose={close}
        onConfirm={(password) =>
          leave(() => ownAccount.remove(password), { refusal: 'Erreur lors de la suppression' })
        }
      />
    </>
  );
  return { signOut, disable, remove, dialogs };
}
