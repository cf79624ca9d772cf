import { Pressable, Text } from 'react-native';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { a11yBtn, minHitSlop } from '../../../utils/a11y';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import { CodeRow } from '../shared/CodeRow';
import { StepIntro } from './StepIntro';
import type { PasswordResetState } from './usePasswordReset';

export function ResetCodeStep({ reset }: { reset: PasswordResetState }) {
  const { isOffline } = useOfflineDisabled();
  const disabled = reset.isBusy || isOffline;
  const to = reset.kind === 'email' ? 'à' : 'au';
  // A phone number stays in one piece.
  const identifier = reset.identifier.replaceAll(' ', '\u00a0');
  return (
    <>
      <StepIntro
        title="Saisissez le code reçu"
        text={`Un code à 6 chiffres a été envoyé ${to} ${identifier}.`}
        hint="Vérifiez aussi votre boîte email (et spams) si le SMS n'arrive pas."
      />
      <CodeRow
        cells={reset.cells}
        onChange={reset.setCells}
        onFilled={reset.checkCode}
        cellLabel={(position) => `Chiffre ${position}`}
      />
      <GoldButton label="Vérifier" onPress={() => reset.checkCode()} />
      <Pressable
        onPress={reset.sendAgain}
        disabled={disabled}
        hitSlop={minHitSlop}
        style={[styles.again, isOffline && styles.offline]}
        {...a11yBtn(`Renvoyer le code${isOffline ? ' (indisponible hors connexion)' : ''}`, {
          disabled,
        })}
      >
        <Text style={styles.link}>{reset.isBusy ? 'Envoi…' : 'Renvoyer le code'}</Text>
      </Pressable>
    </>
  );
}

const styles = themedStyles(() => ({
  again: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  offline: { opacity: 0.4 },
  link: { fontFamily: Typography.sansMedium, fontSize: 14, color: Colors.gold },
}));
