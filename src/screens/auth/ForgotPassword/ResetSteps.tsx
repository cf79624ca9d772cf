import { GoldButton } from '../../../components/buttons/GoldButton';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { PHONE_EXAMPLE } from '../../../utils/phone';
import { IconInput } from './IconInput';
import { StepIntro } from './StepIntro';
import type { PasswordResetState } from './usePasswordReset';

export function IdentifierStep({ reset }: { reset: PasswordResetState }) {
  const { isOffline } = useOfflineDisabled();
  return (
    <>
      <StepIntro
        title="Saisissez votre identifiant"
        text="Nous vous enverrons un code de vérification par SMS ou email pour réinitialiser votre mot de passe."
      />
      <IconInput
        icon={reset.kind === 'email' ? 'mail' : 'smartphone'}
        value={reset.identifier}
        onChangeText={reset.setIdentifier}
        placeholder={`Téléphone (${PHONE_EXAMPLE}) ou email`}
        accessibilityLabel="Téléphone ou email"
        autoCapitalize="none"
        autoCorrect={false}
        onSubmitEditing={isOffline ? undefined : reset.sendCode}
        returnKeyType="go"
        editable={!reset.isBusy}
      />
      <GoldButton
        label="Envoyer le code"
        accessibilityLabel={`Envoyer le code${isOffline ? ' (indisponible hors connexion)' : ''}`}
        disabled={isOffline}
        loading={reset.isBusy}
        onPress={reset.sendCode}
      />
    </>
  );
}
