import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useHeightAboveKeyboard } from '../../../platform/input/heightAboveKeyboard';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import type { ProfileForm } from './useProfileForm';

const TAB_BAR = 64;

const nameOfSave = ({ isSending, hasChanges }: ProfileForm) => {
  if (isSending) return 'Sauvegarde en cours';
  return hasChanges
    ? 'Enregistrer les modifications du profil'
    : 'Enregistrer (aucune modification à enregistrer)';
};

export function EditBar({ form }: { form: ProfileForm }) {
  const { bottom } = useSafeAreaInsets();
  const { isOffline } = useOfflineDisabled();
  // The tab bar hides while the keyboard is open.
  const isTyping = useHeightAboveKeyboard() !== null;
  const { hasChanges, isSending, canSave, leave, save } = form;
  return (
    <View style={[styles.bar, { paddingBottom: Spacing.sm + bottom + (isTyping ? 0 : TAB_BAR) }]}>
      <View accessibilityLiveRegion="polite" style={styles.state}>
        <Icon
          name={hasChanges ? 'alert-triangle' : 'check-circle'}
          size={13}
          color={hasChanges ? Colors.warning : Colors.success}
        />
        <Text style={texts.fine}>{hasChanges ? 'Modifications non enregistrées' : 'À jour'}</Text>
      </View>
      <View style={layout.columns}>
        <Button
          look="outline"
          label="Annuler"
          accessibilityLabel="Annuler les modifications du profil"
          disabled={isSending}
          onPress={leave}
          style={layout.fill}
        />
        <Button
          label="Enregistrer"
          busyLabel="Sauvegarde…"
          accessibilityLabel={nameOfSave(form)}
          disabled={!canSave || isOffline}
          loading={isSending}
          onPress={save}
          style={layout.fill}
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  bar: {
    gap: 4,
    paddingTop: 6,
    paddingHorizontal: Spacing.md,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
    backgroundColor: Colors.bgCard,
  },
  state: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
}));
