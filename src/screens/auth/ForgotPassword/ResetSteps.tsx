import type { ComponentProps, ComponentType } from 'react';
import { Text, View } from 'react-native';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { PasswordInput } from '../../../components/inputs/PasswordInput';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { a11yHdr } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { PHONE_EXAMPLE } from '../../../utils/phone';
import type { CodeCells } from '../shared/codeCells';
import { CodeRow } from '../shared/CodeRow';
import { StrengthBar } from '../shared/StrengthBar';

interface IdentifierProps {
  identifier: string;
  isEmail: boolean;
  isBusy: boolean;
  onChange: (identifier: string) => void;
  onSend: () => void;
}

export function IdentifierStep({ identifier, isEmail, isBusy, onChange, onSend }: IdentifierProps) {
  const { isOffline } = useOfflineDisabled();
  return (
    <>
      <StepIntro
        title="Saisissez votre identifiant"
        text="Nous vous enverrons un code de vérification par SMS ou email pour réinitialiser votre mot de passe."
      />
      <IconInput
        icon={isEmail ? 'mail' : 'smartphone'}
        value={identifier}
        onChangeText={onChange}
        placeholder={`Téléphone (${PHONE_EXAMPLE}) ou email`}
        accessibilityLabel="Téléphone ou email"
        autoCapitalize="none"
        autoCorrect={false}
        onSubmitEditing={isOffline ? undefined : onSend}
        returnKeyType="go"
        editable={!isBusy}
      />
      <GoldButton label="Envoyer le code" needsNetwork loading={isBusy} onPress={onSend} />
    </>
  );
}

interface CodeProps {
  identifier: string;
  isEmail: boolean;
  cells: CodeCells;
  isBusy: boolean;
  onChange: (cells: CodeCells) => void;
  /** `code` is given when the phone has filled it in. */
  onCheck: (code?: string) => void;
  onSendAgain: () => void;
}

export function ResetCodeStep({
  identifier,
  isEmail,
  cells,
  isBusy,
  onChange,
  onCheck,
  onSendAgain,
}: CodeProps) {
  const { isOffline, disabledProps } = useOfflineDisabled();
  // Non-breaking blanks: a phone number is not split over two lines.
  const address = identifier.replaceAll(' ', '\u00a0');
  return (
    <>
      <StepIntro
        title="Saisissez le code reçu"
        text={`Un code à 6 chiffres a été envoyé ${isEmail ? 'à' : 'au'} ${address}.`}
        hint="Vérifiez aussi votre boîte email (et spams) si le SMS n'arrive pas."
      />
      <CodeRow
        cells={cells}
        onChange={onChange}
        onFilled={onCheck}
        cellLabel={(position) => `Chiffre ${position}`}
      />
      <GoldButton label="Vérifier" onPress={() => onCheck()} />
      <Touch
        label={`Renvoyer le code${isOffline ? ' (indisponible hors connexion)' : ''}`}
        disabled={isBusy || isOffline}
        onPress={onSendAgain}
        style={[styles.again, { opacity: disabledProps.opacity }]}
      >
        <Text style={texts.link}>{isBusy ? 'Envoi…' : 'Renvoyer le code'}</Text>
      </Touch>
    </>
  );
}

interface PasswordProps {
  password: string;
  isBusy: boolean;
  onChange: (password: string) => void;
  onSave: () => void;
}

export function NewPasswordStep({ password, isBusy, onChange, onSave }: PasswordProps) {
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
        value={password}
        onChangeText={onChange}
        placeholder="Nouveau mot de passe"
        accessibilityLabel="Nouveau mot de passe"
        autoComplete="new-password"
        autoFocus
        onSubmitEditing={isOffline ? undefined : onSave}
        returnKeyType="go"
        editable={!isBusy}
      />
      {password !== '' && <StrengthBar {...passwordStrength(password)} />}
      <GoldButton
        label="Réinitialiser"
        accessibilityLabel="Réinitialiser le mot de passe"
        needsNetwork
        loading={isBusy}
        onPress={onSave}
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
  // The example number in the empty field fits on a narrow phone.
  besideIcon: { paddingLeft: 36, fontSize: 13.5 },
  icon: { position: 'absolute', left: 11, top: 15, pointerEvents: 'none' },
  again: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
}));
