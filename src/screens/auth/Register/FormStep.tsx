import { Text, View } from 'react-native';

import { buildSettings } from '../../../buildSettings';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { StepDots } from '../../../components/figures/StepDots';
import { Input } from '../../../components/inputs/Input';
import { PasswordInput } from '../../../components/inputs/PasswordInput';
import { Card } from '../../../components/lists/Card';
import { BackButton } from '../../../components/pages/BackButton';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { PHONE_EXAMPLE } from '../../../utils/phone';
import { AgeRangeField } from './AgeRangeField';
import { NewPasswordField } from './NewPasswordField';
import { PictureField } from './PictureField';
import type { RegistrationForm } from './registrationForm';
import { TermsField } from './TermsField';
import type { Registration } from './useRegistration';

interface Props {
  registration: Registration;
  onSubmit: () => unknown;
  /** Locks the form: registering again would cancel the registration that the code belongs to. */
  isCheckingCode: boolean;
  onBack: () => void;
}

export function FormStep({ registration, onSubmit, isCheckingCode, onBack }: Props) {
  const { form, avatar, residenceDoc } = registration;
  const isLocked = form.isSending || isCheckingCode;
  const field = (name: keyof RegistrationForm) => ({ ...form.field(name), editable: !isLocked });

  return (
    <>
      <View style={styles.head}>
        <StepDots current={0} total={2} />
        <Text style={texts.label}>Étape 1 sur 2</Text>
        <Text style={texts.pageTitle} {...a11yHdr()}>
          Vos informations
        </Text>
        <Text style={[texts.muted, texts.centred]}>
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
        <Input
          {...field('name')}
          label="Nom complet"
          required
          placeholder={`ex: ${buildSettings.nameExample}`}
          autoComplete="name"
        />
        <Input
          {...field('email')}
          label="Adresse email (optionnel)"
          placeholder={buildSettings.emailExample}
          keyboardType="email-address"
          autoCapitalize="none"
          autoComplete="email"
        />
        <NewPasswordField
          {...field('password')}
          label="Mot de passe"
          required
          placeholder="8 caractères minimum"
        />
        <PasswordInput
          {...field('confirmPassword')}
          label="Confirmer le mot de passe"
          required
          placeholder="Répétez le mot de passe"
          autoComplete="new-password"
        />
        <Input
          {...field('phone')}
          label="Téléphone"
          required
          placeholder={PHONE_EXAMPLE}
          keyboardType="phone-pad"
          autoComplete="tel"
        />
        <Input {...field('city')} label="Ville" placeholder="Antananarivo" />
        <AgeRangeField
          ref={form.refOf('ageRange')}
          value={form.values.ageRange}
          error={form.errors.ageRange}
          onChange={(ageRange) => form.change({ ageRange })}
        />
        <TermsField isAccepted={registration.isAccepted} onChange={registration.setAccepted} />
        <GoldButton
          label="Continuer →"
          accessibilityLabel="Continuer l'inscription"
          needsNetwork
          loading={isLocked}
          onPress={onSubmit}
        />
        <BackButton onPress={onBack} style={styles.back} />
      </Card>
    </>
  );
}

const styles = themedStyles(() => ({
  head: { alignItems: 'center', gap: Spacing.sm },
  back: { alignSelf: 'center', marginTop: Spacing.sm },
}));
