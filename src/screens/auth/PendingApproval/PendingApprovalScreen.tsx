import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Icon } from '../../../components/icons/Icon';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useNow } from '../../../hooks/useTimed';
import { useAuth } from '../../../session/AuthProvider';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { AdminReminder } from '../shared/AdminReminder';
import { DocumentsBox } from '../shared/DocumentsBox';
import { registrationWait } from '../shared/registrationWait';
import { StatusPage } from '../shared/StatusPage';

function useStatusCheck() {
  const { refreshUser } = useAuth();
  const { showToast } = useToast();
  const [isChecking, run] = useBusy();
  const [result, setResult] = useState<{ isReloaded: boolean } | null>(null);

  // Told in an effect: after an approval this page has closed, and no toast shows.
  const tell = useEffectEvent(({ isReloaded }: { isReloaded: boolean }) =>
    isReloaded
      ? showToast('Statut vérifié — votre compte est toujours en attente.', 'info')
      : showToast('Vérification impossible. Réessayez plus tard.', 'error'),
  );
  useEffect(() => {
    if (result) tell(result);
  }, [result]);

  const check = () =>
    run(async () => setResult({ isReloaded: await refreshUser().catch(() => false) }));
  return { isChecking, check };
}

export function PendingApprovalScreen() {
  const { user, pendingRegistration, refreshUser } = useAuth();
  const { isChecking, check } = useStatusCheck();

  // Asked again each minute: an approval opens the app by itself.
  const now = useNow();
  const reload = useEffectEvent(() => void refreshUser().catch(() => undefined));
  useEffect(() => reload(), [now]);

  if (!user) return null;
  const { hoursElapsed, hoursToReminder } = registrationWait(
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
        <Text style={texts.body}>
          {'Votre numéro de téléphone a bien été vérifié.\n\n'}
          Notre équipe examine votre demande. Vous recevrez une réponse par{' '}
          <Text style={texts.bold}>email / SMS</Text> sous{' '}
          <Text style={texts.bold}>24 à 48 heures</Text>.
        </Text>
        {hoursElapsed !== null && (
          <Text style={texts.fine}>{`${hoursElapsed}h écoulées sur 48h`}</Text>
        )}
      </View>
      <DocumentsBox user={user} hint="Vous pouvez corriger vos documents pendant l'attente." />
      <View style={styles.steps}>
        <Step icon="check" color={Colors.green} label="Inscription créée" isDone />
        <Step icon="check" color={Colors.green} label="Numéro vérifié" isDone />
        <Step icon="loader" color={Colors.gold} label="Validation admin">
          <Text style={texts.link}>en cours…</Text>
        </Step>
        <Step icon="clock" color={Colors.textFaint} label="Compte activé" />
      </View>
      <AdminReminder
        userId={user.id}
        hoursToWait={hoursToReminder}
        waitNote={<ReminderWait hours={hoursToReminder} />}
        accessibilityLabel="Relancer l'administrateur pour valider mon compte"
        failure="Erreur lors de l'envoi. Réessayez."
      />
      <OutlineButton
        label="Vérifier mon statut"
        accessibilityLabel="Vérifier manuellement si mon compte a été validé"
        loading={isChecking}
        onPress={check}
      />
    </StatusPage>
  );
}

interface StepProps {
  icon: IconName;
  color: string;
  label: string;
  isDone?: boolean;
  children?: ReactNode;
}

function Step({ icon, color, label, isDone, children }: StepProps) {
  const isToCome = color === Colors.textFaint;
  return (
    <View style={styles.step}>
      <Icon name={icon} size={18} color={color} />
      <Text style={[texts.medium, layout.fill, isToCome && { color }]}>{label}</Text>
      {isDone && <Icon name="check" size={14} color={color} />}
      {children}
    </View>
  );
}

function ReminderWait({ hours }: { hours: number }) {
  return (
    <>
      <InfoBanner
        message={
          <>
            <Text style={texts.bold}>Validation en cours</Text>
            {`\nVous pourrez relancer l'administrateur dans environ ${hours}h si aucune réponse n'a été reçue.`}
          </>
        }
      />
      <Button
        label={`Relance disponible dans ${hours}h`}
        accessibilityLabel={`Bouton désactivé. Relance disponible dans environ ${hours} heures.`}
        disabled
      />
    </>
  );
}

const styles = themedStyles(() => ({
  notice: {
    gap: Spacing.sm,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldCard,
  },
  steps: { gap: 12 },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
}));
