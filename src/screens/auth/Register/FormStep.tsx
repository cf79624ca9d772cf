import { Text, View } from 'react-native';

import { BackButton } from '../../../components/pages/BackButton';
import { Card } from '../../../components/lists/Card';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { a11yHdr } from '../../../utils/a11y';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { settings } from '../../../settings';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { PHONE_EXAMPLE } from '../../../utils/phone';
import { PasswordInput } from '../shared/PasswordInput';
import { AgeRangeField } from './AgeRangeField';
import { FormField } from './FormField';
import { NewPasswordField } from './NewPasswordField';
import { PictureField } from './PictureField';
import { StepDots } from '../../../components/figures/StepDots';
import { TermsField } from './TermsField';
import type { RegistrationState } from './useRegistration';

interface Props {
  registration: RegistrationState;
  /** A code is being checked: another registration would end the one that it belongs to. */
  isCheckingCode: boolean;
  onBack: () => void;
}

export function FormStep({ registration, isCheckingCode, onBack }: Props) {
  const { form, change, avatar, residenceDoc, errors } = registration;
  const { isOffline } = useOfflineDisabled();
  const isSending = avatar.isSending || residenceDoc.isSending;
  const isSubmitting = registration.isSubmitting || isCheckingCode;
  const isLocked = isSending || isSubmitting;

  const fieldProps = { registration, editable: !isLocked };

  return (
    <>
      <View style={styles.head}>
        <StepDots current={0} total={2} />
        <Text style={styles.step}>Étape 1 sur 2</Text>
        <Text style={styles.title} {...a11yHdr()}>
          Vos informations
        </Text>
        <Text style={styles.subtitle}>
          Ces informations permettront aux autres membres de vous identifier.
        </Text>
      </View>
      <Card>
        <PictureField
          label="Photo de profil"
          picture={avatar}
          buttonLabel="Choisir une photo de profil"
          icon="camera"
          prompt="Ajouter"
          pickedText="Photo sélectionnée"
          uploadedText="Photo enregistrée"
          isRound
          isLocked={isLocked}
        />
        <PictureField
          label="Certificat de résidence ou CIN"
          note="Photo de votre certificat de résidence ou CIN. À valider par l'administrateur."
          picture={residenceDoc}
          buttonLabel="Choisir un certificat de résidence ou CIN"
          finalLabel="Certificat déjà téléversé"
          icon="file-text"
          prompt="Ajouter un document"
          promptDetail="JPG, PNG ou WebP — 1 seul upload"
          pickedText="Document sélectionné"
          uploadedText="Document enregistré"
          isLocked={isLocked}
        />
        <FormField
          {...fieldProps}
          name="name"
          label="Nom complet"
          required
          placeholder={`ex: ${settings.nameExample}`}
          autoComplete="name"
        />
        <FormField
          {...fieldProps}
          name="email"
          label="Adresse email (optionnel)"
          placeholder={settings.emailExample}
          keyboardType="email-address"
          autoCapitalize="none"
          autoComplete="email"
        />
        <FormField
          {...fieldProps}
          name="password"
          as={NewPasswordField}
          label="Mot de passe"
          required
          placeholder="8 caractères minimum"
        />
        <FormField
          {...fieldProps}
          name="confirmPassword"
          as={PasswordInput}
          label="Confirmer le mot de passe"
          required
          placeholder="Répétez le mot de passe"
          autoComplete="new-password"
        />
        <FormField
          {...fieldProps}
          name="phone"
          label="Téléphone"
          required
          placeholder={PHONE_EXAMPLE}
          keyboardType="phone-pad"
          autoComplete="tel"
        />
        <FormField {...fieldProps} name="city" label="Ville" placeholder="Antananarivo" />
        <AgeRangeField
          value={form.ageRange}
          error={errors.ageRange}
          onChange={(ageRange) => change({ ageRange })}
        />
        <TermsField isAccepted={registration.isAccepted} onChange={registration.setAccepted} />
        <GoldButton
          label="Continuer →"
          accessibilityLabel={`Continuer l'inscription${isOffline ? ' (indisponible hors connexion)' : ''}`}
          disabled={isOffline || isSending}
          loading={isSubmitting}
          onPress={registration.submit}
        />
        <BackButton onPress={onBack} style={styles.back} />
      </Card>
    </>
  );
}

const styles = themedStyles(() => ({
  head: { alignItems: 'center', gap: Spacing.sm },
  step: {
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    letterSpacing: 1.5,
    textTransform: 'uppercase',
    color: Colors.textMuted,
  },
  title: { fontFamily: Typography.serif, fontSize: 24, textAlign: 'center', color: Colors.text },
  subtitle: {
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: Colors.textMuted,
  },
  back: { alignSelf: 'center', marginTop: Spacing.sm },
}));
