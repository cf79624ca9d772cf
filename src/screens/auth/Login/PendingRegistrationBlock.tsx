import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { useNow } from '../../../hooks/useTimed';
import type { PendingRegistration } from '../../../session/pendingRegistration';
import { layout, texts } from '../../../theme/texts';
import { numericDate } from '../../../utils/dates';
import { AdminReminder } from '../shared/AdminReminder';
import { registrationWait } from '../shared/registrationWait';

/**
 * A registration made on this phone awaits its code, or else an administrator, who can be reminded after a day.
 */
export function PendingRegistrationBlock({ registration }: { registration: PendingRegistration }) {
  const { userId, registeredAt, needsCode } = registration;
  const now = useNow();
  const date = numericDate(registeredAt ?? now);
  if (needsCode) return <NumberToConfirm date={date} />;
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

function NumberToConfirm({ date }: { date: string }) {
  const navigation = useNavigation();
  return (
    <View style={layout.stack}>
      <InfoBanner
        variant="warning"
        message={`Votre inscription du ${date} n'est pas terminée : il reste à confirmer votre numéro de téléphone.`}
      />
      <Button
        look="outline"
        icon="smartphone"
        label="Confirmer mon numéro"
        onPress={() => navigation.navigate('Register', { confirmsNumber: true })}
      />
    </View>
  );
}
