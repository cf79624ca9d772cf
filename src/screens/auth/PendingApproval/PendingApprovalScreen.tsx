import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';

import { useAuth } from '../../../app/AuthProvider';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { DocumentsBox } from './DocumentsBox';
import { RegistrationSteps } from './RegistrationSteps';
import { ReminderArea } from '../shared/AdminReminder';
import { StatusPage } from '../shared/StatusPage';
import { registrationWait } from '../shared/registrationWait';
import { useStatusCheck } from './useStatusCheck';

const BETWEEN_RELOADS = 60000;

/** Reloads the record while the page shows, so that an approval opens the app; gives the time. */
function useWatch(): number {
  const { refreshUser } = useAuth();
  const [now, setNow] = useState(() => Date.now());
  const reload = useEffectEvent(() => void refreshUser().catch(() => undefined));

  useEffect(() => {
    reload();
    const timer = setInterval(() => {
      setNow(Date.now());
      reload();
    }, BETWEEN_RELOADS);
    return () => clearInterval(timer);
  }, []);
  return now;
}

/** The only page of an account that awaits its approval. */
export function PendingApprovalScreen() {
  const { user, pendingRegistration } = useAuth();
  const now = useWatch();
  const { isChecking, check } = useStatusCheck();
  if (!user) return null;

  const { elapsed, untilReminder } = registrationWait(
    user.created_at || pendingRegistration?.registeredAt,
    now,
  );
  return (
    <StatusPage
      icon="clock"
      tone="gold"
      title="En attente de validation"
      summary="VOTRE COMPTE EST EN COURS D'EXAMEN"
    >
      <View style={styles.notice}>
        <Text style={styles.text}>
          {'Votre numéro de téléphone a bien été vérifié.\n\n'}
          Notre équipe examine votre demande. Vous recevrez une réponse par{' '}
          <Text style={styles.strong}>email / SMS</Text> sous{' '}
          <Text style={styles.strong}>24 à 48 heures</Text>.
        </Text>
        {elapsed !== null && (
          <Text style={styles.elapsed}>{`${elapsed}h écoulées sur 48h`}</Text>
        )}
      </View>
      <DocumentsBox user={user} />
      <RegistrationSteps />
      <ReminderArea userId={user.id} wait={untilReminder} />
      <OutlineButton
        label="Vérifier mon statut"
        accessibilityLabel="Vérifier manuellement si mon compte a été validé"
        loading={isChecking}
        onPress={check}
      />
    </StatusPage>
  );
}

const styles = themedStyles(() => ({
  notice: {
    gap: Spacing.sm,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  text: { fontFamily: Typography.sans, fontSize: 14, lineHeight: 21, color: Colors.text },
  strong: { fontFamily: Typography.sansBold },
  elapsed: { fontFamily: Typography.sansMedium, fontSize: 12, color: Colors.textMuted },
}));
