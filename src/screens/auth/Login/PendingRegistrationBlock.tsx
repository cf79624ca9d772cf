import { Text, View } from 'react-native';

import type { PendingRegistration } from '../../../app/pendingRegistration';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { useNow } from '../../../hooks/useNow';
import { layout, texts } from '../../../theme/texts';
import { MG_TZ } from '../../../utils/dates';
import { AdminReminder } from '../shared/AdminReminder';
import { registrationWait } from '../shared/registrationWait';

/** Says that a registration made on this phone awaits approval, and lets it be recalled after a day. */
export function PendingRegistrationBlock({ registration }: { registration: PendingRegistration }) {
  const { userId, registeredAt } = registration;
  const now = useNow();
  const date = new Date(registeredAt ?? now).toLocaleDateString('fr-FR', { timeZone: MG_TZ });
  // Without its time a registration counts as long past.
  const { untilReminder } = registrationWait(registeredAt ?? 0, now);
  return (
    <View style={layout.stack}>
      <InfoBanner
        variant="info"
        message={`Votre inscription du ${date} est en cours de validation. Vous recevrez une réponse sous 24-48h.`}
      />
      <AdminReminder
        userId={userId}
        wait={untilReminder}
        waitNote={
          <Text style={[texts.small, texts.centred]}>
            {`Bouton de relance disponible dans ${untilReminder}h.`}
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
