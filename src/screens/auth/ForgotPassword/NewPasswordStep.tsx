import { GoldButton } from '../../../components/buttons/GoldButton';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { PasswordInput } from '../shared/PasswordInput';
import { StrengthBar } from '../shared/StrengthBar';
import { IconInput } from './IconInput';
import { passwordStrength } from './passwordStrength';
import { StepIntro } from './StepIntro';
import type { PasswordResetState } from './usePasswordReset';

export function NewPasswordStep({ reset }: { reset: PasswordResetState }) {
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
        autoFocus
        onSubmitEditing={isOffline ? undefined : reset.savePassword}
        returnKeyType="go"
        editable={!reset.isBusy}
      />
      {reset.password !== '' && <StrengthBar {...passwordStrength(reset.password)} />}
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
