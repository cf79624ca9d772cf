import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { useNow } from '../../../hooks/useTimed';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { AdminReminder } from '../shared/AdminReminder';
import { registrationWait } from '../shared/registrationWait';

interface Props {
  userId?: number;
  registeredAt?: number;
  onSignIn: () => void;
}

export function DoneStep({ userId, registeredAt, onSignIn }: Props) {
  const { hoursToReminder } = registrationWait(registeredAt, useNow());
  return (
    <>
      <View style={styles.head}>
        <Text style={[texts.pageTitle, styles.title]} {...a11yHdr()}>
          Inscription reçue !
        </Text>
        <Text style={texts.muted}>En attente de validation</Text>
      </View>
      <Card style={styles.card}>
        <InfoBanner
          icon="check-circle"
          message={
            <>
              {'Votre numéro de téléphone a bien été vérifié.\n\n'}
              {'Notre équipe examine votre demande. Vous recevrez une réponse par email sous '}
              <Text style={texts.bold}>24 à 48 heures</Text>.
            </>
          }
        />
        <ApprovalTimeline />
        <AdminReminder
          userId={userId}
          hoursToWait={hoursToReminder}
          waitNote={<ReminderWait hours={hoursToReminder} />}
          look="outline"
          icon="send"
          accessibilityLabel="Relancer l'administrateur pour valider mon compte"
          failure="Erreur lors de l'envoi. Réessayez."
          sentText="Relance déjà envoyée — l'admin vous répondra bientôt."
          sentAccessibilityLabel="Relance déjà envoyée. L'administrateur vous répondra bientôt."
        />
        <OutlineButton label="Se connecter" onPress={onSignIn} />
      </Card>
    </>
  );
}

function ReminderWait({ hours }: { hours: number }) {
  return (
    <>
      <InfoBanner
        icon="clock"
        message={
          <>
            <Text style={texts.bold}>Validation en cours</Text>
            {`\nVotre compte est en attente de validation par un administrateur (délai 24-48h). Vous pourrez relancer l'admin dans environ ${hours}h.`}
          </>
        }
        accessibilityLabel={`Validation en cours. Compte à rebours : environ ${hours} heures restantes avant de pouvoir relancer l'administrateur.`}
      />
      <Button
        look="outline"
        icon="clock"
        label={`Relance disponible dans ${hours}h`}
        accessibilityLabel={`Bouton désactivé. Vous pourrez relancer l'administrateur dans environ ${hours} heures.`}
        disabled
      />
    </>
  );
}

function ApprovalTimeline() {
  return (
    <View>
      <TimelineStep label="Inscription créée" state="done" />
      <TimelineStep label="Numéro vérifié" state="done" />
      <TimelineStep label="Validation admin" state="active" />
      <TimelineStep label="Compte activé" state="toCome" isLast />
    </View>
  );
}

interface StepProps {
  label: string;
  state: 'done' | 'active' | 'toCome';
  isLast?: boolean;
}

function TimelineStep({ label, state, isLast = false }: StepProps) {
  const { text, background, frame } = colorsOf(state);
  return (
    <View style={styles.row}>
      <View style={styles.track}>
        <View style={[styles.marker, { backgroundColor: background, borderColor: frame }]}>
          <Icon name="help-circle" size={14} color={text} />
        </View>
        {!isLast && <View style={[styles.line, { backgroundColor: frame }]} />}
      </View>
      <Text style={[texts.medium, styles.label, { color: text }, state === 'active' && texts.bold]}>
        {label}
      </Text>
      {state === 'active' && <Text style={[texts.link, styles.current]}>en cours…</Text>}
    </View>
  );
}

function colorsOf(state: StepProps['state']) {
  if (state === 'done') {
    return { text: Colors.success, background: Colors.successBg, frame: Colors.successBorder };
  }
  return state === 'active'
    ? { text: Colors.gold, background: Colors.goldBg, frame: Colors.goldBorder }
    : { text: Colors.textFaint, background: 'transparent', frame: Colors.borderFaint };
}

const styles = themedStyles(() => ({
  head: { alignItems: 'center', gap: Spacing.xs },
  title: { fontSize: 28, lineHeight: 36, textAlign: 'center', color: Colors.gold },
  card: { gap: Spacing.md },
  row: { flexDirection: 'row', gap: 12 },
  track: { alignItems: 'center' },
  marker: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: Radius.full,
  },
  line: { flexGrow: 1, width: 2, minHeight: 12 },
  label: { flex: 1, paddingTop: 4, paddingBottom: Spacing.sm },
  current: { paddingTop: 4 },
}));
