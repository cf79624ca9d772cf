import { setStringAsync } from 'expo-clipboard';

import { reminders, type BorrowReminder, type ReminderChannel } from '../../../api/reminders';
import { ask } from '../../../feedback/ask';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';

const CHANNELS: Record<ReminderChannel, string> = {
  'in-app': 'notification in-app',
  push: 'notification push',
};

/** One busy key for all e-mails: only one is sent at a time. */
const MAIL = 'mail';

/**
 * The e-mail's instruction on where to take the book. Empty when the service does not say how many
 * members wait for it.
 */
function instructionOf({ queue_count: waiting }: BorrowReminder): string {
  if (waiting === null || waiting === undefined) return '';
  return Number(waiting) > 0
    ? `\n\nConsigne incluse : ${waiting} membre(s) attendent ce livre — il devra être transféré au membre suivant.`
    : "\n\nConsigne incluse : aucun membre n'attend ce livre — il pourra être rendu au membre-relais le plus proche.";
}

export function useReminderActions() {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();

  const copy = async ({ facebook_message: message }: BorrowReminder) => {
    const isCopied = await setStringAsync(message).catch(() => false);
    if (isCopied) showToast('📋 Message copié ! Collez-le dans votre groupe Facebook.');
    else showToast('Erreur lors de la copie', 'error');
  };

  const askToNotify = ({ borrow_uuid: uuid, member_name: name }: BorrowReminder) => {
    const confirm = (channel: ReminderChannel) => {
      const label = CHANNELS[channel];
      const notify = () =>
        send(() => reminders.notify(uuid, channel), {
          key: uuid,
          done: `${name} a été notifié (${label}).`,
        });
      ask(
        'Notifier le membre',
        `Envoyer une ${label} à ${name} et marquer ce rappel comme traité ?`,
        { yes: 'Envoyer', onYes: notify },
      );
    };
    TeziAlert.show('Choisir le canal de notification', `Comment notifier ${name} ?`, [
      { text: 'Annuler', style: 'cancel' },
      { text: 'In-app', onPress: () => confirm('in-app') },
      { text: 'Push', onPress: () => confirm('push') },
    ]);
  };

  const askToMail = (reminder: BorrowReminder) => {
    const { borrow_uuid: uuid, member_name: name, member_email: email } = reminder;
    const mail = async () => {
      const answer = await send(() => reminders.mail(uuid), { key: MAIL });
      if (answer) showToast(answer.message || `Email envoyé à ${name}.`);
    };
    ask(
      "Envoyer l'email de rappel",
      `Un email préformaté sera envoyé à ${name} (${email}).\n\nObjet : ${reminder.email_subject}${instructionOf(reminder)}`,
      { yes: "Envoyer l'email", onYes: mail },
    );
  };

  /** `late` covers the loaded pages only; the service writes to all late borrowers. */
  const askToMailAll = (late: BorrowReminder[]) => {
    const mailAll = async () => {
      const answer = await send(reminders.mailAll, { key: MAIL });
      if (!answer) return;
      const { sent = '?', failed, no_email: without } = answer.data ?? {};
      const rest = [failed && `${failed} échec(s)`, without && `${without} sans email`];
      showToast([`${sent} email(s) envoyé(s)`, ...rest].filter(Boolean).join(', '));
    };
    ask(
      'Emails de rappel en masse',
      `Un email préformaté sera envoyé pour chaque emprunt en retard (env. ${late.length} dans la liste actuelle ; tous les retards actifs seront traités).\n\nUn seul envoi par emprunt — les membres sans adresse email seront ignorés.`,
      { yes: 'Tout envoyer', onYes: mailAll },
    );
  };

  return {
    copy,
    askToNotify,
    askToMail,
    askToMailAll,
    isNotifying: (uuid: string) => isBusy(uuid),
    isMailing: isBusy(MAIL),
  };
}

export type ReminderActions = ReturnType<typeof useReminderActions>;
