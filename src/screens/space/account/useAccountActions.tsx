import { useState, type ReactNode } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { apiErrorMessage } from '../../../api/client/errors';
import { ownAccount } from '../../../api/ownAccount';
import { ask } from '../../../feedback/ask';
import { useSend } from '../../../hooks/useSend';
import { useUnsent } from '../../../hooks/useUnsent';
import { useAuth } from '../../../session/AuthProvider';
import { counted } from '../../../utils/counted';
import { SUPPORT_EMAIL } from '../../../utils/supportContacts';
import { DisableDialog, RemoveDialog } from './LeavingDialogs';

export interface AccountActions {
  signOut: () => void;
  disable: () => void;
  remove: () => void;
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

/** Requests that wait for a connection are sent only while their member is signed in. */
const unsentNote = (waiting: number) =>
  waiting > 0
    ? `\n\nCe téléphone garde encore ${counted(waiting, 'envoi')} en attente de connexion. Rien ne partira tant que vous ne vous serez pas reconnecté ici.`
    : '';

/** `dialogs` ask for the password: the page draws them. */
export function useAccountActions(): AccountActions & { dialogs: ReactNode } {
  const { logout, closeAccount } = useAuth();
  const { send, isBusy } = useSend();
  const [open, setOpen] = useState<'disable' | 'remove' | null>(null);
  const close = () => setOpen(null);
  const waiting = useUnsent().filter(({ givenUp }) => !givenUp).length;

  const leave = (request: () => Promise<ApiResponse>, texts: { refusal: string; done?: string }) =>
    closeAccount(async () => {
      const answer = await send(request, { ...texts, failure: apiErrorMessage });
      if (answer) close();
      return answer;
    });

  const signOut = () =>
    ask('Déconnexion', `Voulez-vous vraiment vous déconnecter ?${unsentNote(waiting)}`, {
      yes: 'Se déconnecter',
      onYes: logout,
      isDestructive: true,
      icon: 'log-out',
    });
  const disable = () =>
    ask('Désactiver mon compte', DISABLING, {
      yes: 'Désactiver',
      onYes: () => setOpen('disable'),
      icon: 'pause',
    });
  const remove = () =>
    ask('Supprimer mon compte', REMOVAL, {
      yes: 'Supprimer définitivement',
      onYes: () => setOpen('remove'),
      isDestructive: true,
      icon: 'alert-triangle',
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
          leave(() => ownAccount.remove(password), {
            refusal: 'Erreur lors de la suppression',
          })
        }
      />
    </>
  );
  return { signOut, disable, remove, dialogs };
}
