/*
 * The step of the password reset where the new password is typed and saved. It keeps nothing
 * itself: the text, the busy flag and the saving all belong to the reset object passed in. While
 * saving, the input cannot be edited, so the text on screen stays the one being sent. Without a
 * connection the button is disabled and its spoken label says why.
 */
import { Text, View } from 'react-native';

import { GoldButton } from '../../../components/GoldButton';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { PasswordInput } from '../PasswordInput';
import { IconInput } from './IconInput';
import { passwordStrength } from './passwordStrength';
import { StepIntro } from './StepIntro';
import type { PasswordResetState } from './usePasswordReset';

export function NewPasswordStep({ reset }: { reset: PasswordResetState }) {
  // Being offline blocks only the button: the member can go on typing.
  const { isOffline } = useOfflineDisabled();
  return (
    <>
      <StepIntro
        title="Nouveau mot de passe"
        text="Choisissez un mot de passe d'au moins 8 caractères, avec majuscules, minuscules et chiffres."
      />
      <IconInput
        icon="lock"
        as={PasswordInput}
        value={reset.password}
        onChangeText={reset.setPassword}
        placeholder="Nouveau mot de passe"
        accessibilityLabel="Nouveau mot de passe"
        autoComplete="new-password"
        editable={!reset.isBusy}
      />
      {reset.password !== '' && <Strength password={reset.password} />}
      <GoldButton
        label="Réinitialiser"
        accessibilityLabel={`Réinitialiser le mot de passe${isOffline ? ' (indisponible hors connexion)' : ''}`}
        disabled={isOffline}
        loading={reset.isBusy}
        onPress={reset.savePassword}
      />
    </>
  );
}

/**
 * Mounted only for a password that is not empty, so no verdict is shown before the first
 * character.
 */
function Strength({ password }: { password: string }) {
  // One call gives the label, the colour and the width, so bar and word cannot disagree. The
  // colour is a key of Colors, and the width goes into the style as it is.
  const { label, color, width } = passwordStrength(password);
  return (
    <View style={styles.strength}>
      <View style={styles.track}>
        <View style={[styles.bar, { width, backgroundColor: Colors[color] }]} />
      </View>
      <Text style={[styles.label, { color: Colors[color] }]}>{label}</Text>
    </View>
  );
}

/**
 * The track takes the room that the label leaves, so its length varies with the word beside it.
 */
const styles = themedStyles(() => ({
  strength: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  track: { flex: 1, height: 4, borderRadius: 2, backgroundColor: Colors.bgCardDeep },
  bar: { height: 4, borderRadius: 2 },
  label: { fontFamily: Typography.sansMedium, fontSize: 13 },
}));
