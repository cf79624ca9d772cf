import type { ComponentProps, ComponentType } from 'react';
import { Text, View } from 'react-native';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { Touch } from '../../../components/buttons/Touch';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { PasswordInput } from '../../../components/inputs/PasswordInput';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { a11yHdr } from '../../../utils/a11y';
import { PHONE_EXAMPLE } from '../../../utils/phone';
import { CodeRow } from '../shared/CodeRow';
import { StrengthBar } from '../shared/StrengthBar';
import type { PasswordReset } from './usePasswordReset';

interface Props {
  reset: PasswordReset;
}

export function IdentifierStep({ reset }: Props) {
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
        needsNetwork
        loading={reset.isBusy}
        onPress={reset.sendCode}
      />
    </>
  );
}

export function ResetCodeStep({ reset }: Props) {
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
      <Touch
        label={`Renvoyer le code${isOffline ? ' (indisponible hors connexion)' : ''}`}
        disabled={disabled}
        onPress={reset.sendAgain}
        style={[styles.again, isOffline && styles.offline]}
      >
        <Text style={texts.link}>{reset.isBusy ? 'Envoi…' : 'Renvoyer le code'}</Text>
      </Touch>
    </>
  );
}

export function NewPasswordStep({ reset }: Props) {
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
        accessibilityLabel="Réinitialiser le mot de passe"
        needsNetwork
        loading={reset.isBusy}
        onPress={reset.savePassword}
      />
    </>
  );
}

const SIGNS = [/.{8}/s, /.{12}/s, /[A-Z]/, /[a-z]/, /[0-9]/, /[^A-Za-z0-9]/];

const LEVELS = [
  { upTo: 2, label: 'Faible', color: 'danger', width: '33%' },
  { upTo: 4, label: 'Moyen', color: 'warning', width: '66%' },
  { upTo: SIGNS.length, label: 'Fort', color: 'success', width: '100%' },
] as const;

/** One point for each good sign. It is advice: only the length of 8 is asked for. */
function passwordStrength(password: string) {
  const score = SIGNS.filter((sign) => sign.test(password)).length;
  return LEVELS.find(({ upTo }) => score <= upTo) ?? LEVELS[0];
}

function StepIntro({ title, text, hint }: { title: string; text: string; hint?: string }) {
  return (
    <View style={layout.stack}>
      <Text style={texts.title} {...a11yHdr(2)}>
        {title}
      </Text>
      <Text style={texts.muted}>{text}</Text>
      {hint && <Text style={texts.fine}>{hint}</Text>}
    </View>
  );
}

type FieldProps = Omit<ComponentProps<typeof Input>, 'inputStyle' | 'label' | 'ref' | 'style'>;

interface IconInputProps extends FieldProps {
  icon: IconName;
  as?: ComponentType<ComponentProps<typeof Input>>;
}

/** A field that says by an icon what it is for, in place of a label above it. */
function IconInput({ icon, as: Field = Input, ...field }: IconInputProps) {
  return (
    <View>
      <Field {...field} style={layout.field} inputStyle={styles.besideIcon} />
      <View style={styles.icon}>
        <Icon name={icon} size={18} color={Colors.textMuted} />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  // Small enough for the example number on a narrow phone.
  besideIcon: { paddingLeft: 36, fontSize: 13.5 },
  icon: { position: 'absolute', left: 11, top: 15, pointerEvents: 'none' },
  again: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  offline: { opacity: 0.4 },
}));
