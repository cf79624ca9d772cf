import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { buildSettings } from '../../../buildSettings';
import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { Icon } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useSheetState } from '../../../hooks/useSheetEntries';
import { a11yHdr } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface DialogProps {
  visible: boolean;
  isSending: boolean;
  onClose: () => void;
}

interface DisableProps extends DialogProps {
  onConfirm: (password: string, reason?: string) => Promise<void>;
}

export const DisableDialog = (props: DisableProps) => (
  <CenteredDialog
    visible={props.visible}
    onClose={props.onClose}
    label="Désactiver mon compte"
    style={[styles.card, { borderColor: Colors.gold }]}
  >
    <DisableForm {...props} />
  </CenteredDialog>
);

function DisableForm({ isSending, onClose, onConfirm }: DisableProps) {
  const [password, setPassword] = useSheetState('password', () => '');
  const [reason, setReason] = useSheetState('reason', () => '');
  return (
    <LeavingForm
      icon="pause"
      look="gold"
      title="Désactiver mon compte"
      text={`Vos données seront conservées. Vous ne pourrez plus vous connecter tant que le compte est désactivé. Pour le réactiver, contactez ${buildSettings.contactEmail} — un administrateur procédera à la réactivation.`}
      isSending={isSending}
      isComplete={password !== ''}
      confirm="Désactiver"
      confirmLabels={['Désactiver mon compte', 'Désactivation indisponible hors connexion']}
      onConfirm={() => onConfirm(password, reason.trim() || undefined)}
      cancelLabel="Annuler la désactivation"
      onCancel={onClose}
    >
      <PasswordField
        value={password}
        onChangeText={setPassword}
        editable={!isSending}
        accessibilityLabel="Mot de passe pour confirmer la désactivation"
      />
      <Input
        label="Raison (optionnel)"
        accessibilityLabel="Raison optionnelle de la désactivation"
        placeholder="Pourquoi désactivez-vous votre compte ? (aidez-nous à améliorer l'app)"
        multiline
        value={reason}
        onChangeText={setReason}
        editable={!isSending}
        inputStyle={styles.reason}
        style={layout.field}
      />
    </LeavingForm>
  );
}

const WORD = 'SUPPRIMER';

interface RemoveProps extends DialogProps {
  onConfirm: (password: string) => Promise<void>;
}

export const RemoveDialog = (props: RemoveProps) => (
  <CenteredDialog
    visible={props.visible}
    onClose={props.onClose}
    label="Confirmation finale"
    style={[styles.card, { borderColor: Colors.danger }]}
  >
    <RemoveForm {...props} />
  </CenteredDialog>
);

function RemoveForm({ isSending, onClose, onConfirm }: RemoveProps) {
  const [password, setPassword] = useSheetState('password', () => '');
  const [word, setWord] = useSheetState('word', () => '');
  return (
    <LeavingForm
      icon="alert-triangle"
      look="danger"
      title="Confirmation finale"
      text="Cette action est IRRÉVERSIBLE. Pour confirmer, saisissez votre mot de passe et tapez exactement « SUPPRIMER » dans le champ ci-dessous."
      isSending={isSending}
      isComplete={word.trim().toUpperCase() === WORD && password !== ''}
      confirm="Supprimer définitivement"
      confirmLabels={[
        'Supprimer définitivement mon compte',
        'Suppression indisponible hors connexion',
      ]}
      onConfirm={() => onConfirm(password)}
      cancelLabel="Annuler la suppression"
      onCancel={onClose}
    >
      <PasswordField
        value={password}
        onChangeText={setPassword}
        editable={!isSending}
        accessibilityLabel="Mot de passe pour confirmer la suppression"
      />
      <Input
        label="Tapez « SUPPRIMER » pour confirmer"
        accessibilityLabel="Tapez SUPPRIMER en majuscules pour confirmer"
        placeholder={WORD}
        autoCapitalize="characters"
        autoCorrect={false}
        value={word}
        onChangeText={setWord}
        editable={!isSending}
        style={layout.field}
      />
    </LeavingForm>
  );
}

interface FieldProps {
  value: string;
  onChangeText: (text: string) => void;
  editable: boolean;
  accessibilityLabel: string;
}

const PasswordField = (props: FieldProps) => (
  <Input
    label="Mot de passe"
    placeholder="Votre mot de passe"
    secureTextEntry
    autoCapitalize="none"
    autoCorrect={false}
    autoComplete="current-password"
    style={layout.field}
    {...props}
  />
);

interface FormProps {
  icon: IconName;
  look: 'gold' | 'danger';
  title: string;
  text: string;
  isSending: boolean;
  isComplete: boolean;
  confirm: string;
  confirmLabels: [online: string, offline: string];
  onConfirm: () => Promise<void>;
  cancelLabel: string;
  onCancel: () => void;
  children: ReactNode;
}

function LeavingForm({
  icon,
  look,
  title,
  text,
  isSending,
  isComplete,
  confirm,
  confirmLabels,
  onConfirm,
  cancelLabel,
  onCancel,
  children,
}: FormProps) {
  const { isOffline } = useOfflineDisabled();
  const color = Colors[look];
  return (
    <ScrollView
      style={styles.scroll}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.content}
    >
      {/* Browsers focus the first element of a dialog: a field there would bring up the keyboard. */}
      <View tabIndex={-1} style={styles.head}>
        <Icon name={icon} size={24} color={color} />
        <Text {...a11yHdr()} style={[texts.title, layout.fill, { color }]}>
          {title}
        </Text>
      </View>
      <Text style={texts.muted}>{text}</Text>
      {children}
      <ConfirmButtons
        look={look}
        label={confirm}
        accessibilityLabel={confirmLabels[isOffline ? 1 : 0]}
        loading={isSending}
        disabled={isOffline || !isComplete}
        onPress={onConfirm}
        cancelAccessibilityLabel={cancelLabel}
        cannotCancel={isSending}
        onCancel={onCancel}
      />
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  card: { borderWidth: 1 },
  scroll: { flexGrow: 0 },
  content: { gap: Spacing.md, padding: Spacing.lg },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  reason: { minHeight: 88, maxHeight: 120 },
}));
