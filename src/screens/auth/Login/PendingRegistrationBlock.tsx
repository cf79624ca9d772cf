import { Text, View } from 'react-native';

import { InfoBanner } from '../../../components/notices/InfoBanner';
import { useNow } from '../../../hooks/useNow';
import type { PendingRegistration } from '../../../session/pendingRegistration';
import { layout, texts } from '../../../theme/texts';
import { MG_TZ } from '../../../utils/dates';
import { AdminReminder } from '../shared/AdminReminder';
import { registrationWait } from '../shared/registrationWait';

/** A registration made on this phone awaits approval; after a day the administrators can be reminded. */
export function PendingRegistrationBlock({ registration }: { registration: PendingRegistration }) {
  const { userId, registeredAt } = registration;
  const now = useNow();
  const date = new Date(registeredAt ?? now).toLocaleDateString('fr-FR', { timeZone: MG_TZ });
  // A registration without a date is taken for an old one: the reminder is offered at once.
  const { hoursToReminder } = registrationWait(registeredAt ?? 0, now);
  return (
    <View style={layout.stack}>
      <InfoBanner
        variant="info"
        message={`Votre inscription du ${date} est en cours de validation. Vous recevrez une réponse sous 24-48h.`}
      />
      <AdminReminder
        userId={userId}
        hoursToWait={hoursToReminder}
        waitNote={
          <Text style={[texts.small, texts.centred]}>
            {`Bouton de relance disponible dans ${hoursToReminder}h.`}
          </Text>
        }
        look="outline"
        icon="send"
        busyLabel="Envoi…"
        busyAccessibilityLabel="Relance en cours d'envoi"
      />
    </View>
  );
}
