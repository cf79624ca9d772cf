import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { apiErrorMessage } from '../../../api/client/errors';
import { buildSettings } from '../../../buildSettings';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { Touch } from '../../../components/buttons/Touch';
import { Logo } from '../../../components/icons/Logo';
import { Input } from '../../../components/inputs/Input';
import { PasswordInput } from '../../../components/inputs/PasswordInput';
import { Card } from '../../../components/lists/Card';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { FormScreen } from '../../../components/pages/FormScreen';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { PHONE_EXAMPLE, isValidPhone } from '../../../utils/phone';
import { WordDivider } from '../shared/WordDivider';
import { PendingRegistrationBlock } from './PendingRegistrationBlock';

/** Opens no page: the app shows the member's own pages as soon as there is a session. */
function useSignIn() {
  const { login } = useAuth();
  const { showToast } = useToast();
  const [isLoading, run] = useBusy();

  const refuse = (message: string, kind: 'warning' | 'error') => {
    void haptic(kind);
    showToast(message, 'error');
  };

  const signIn = async (phone: string, password: string) => {
    if (!phone.trim() || !password) {
      refuse('Numéro de téléphone et mot de passe requis', 'warning');
    } else if (!isValidPhone(phone)) {
      refuse(`Numéro de téléphone invalide (format attendu : ${PHONE_EXAMPLE})`, 'warning');
    } else {
      void haptic('medium');
      await run(() =>
        login(phone.trim(), password).then(
          () => haptic('success'),
          (error: unknown) => refuse(apiErrorMessage(error), 'error'),
        ),
      );
    }
  };

  return { isLoading, signIn };
}

export function LoginScreen() {
  const navigation = useNavigation();
  const { t } = useLanguage();
  const { pendingRegistration, notice, clearNotice } = useAuth();
  const { isLoading, signIn } = useSignIn();
  const [phone, setPhone] = useState('');
  const [password, setPassword] = useState('');
  const submit = () => signIn(phone, password);

  return (
    <FormScreen contentContainerStyle={styles.content}>
      <InfoBanner variant="danger" message={notice ?? ''} onClose={clearNotice} />
      {pendingRegistration && (
        <PendingRegistrationBlock
          key={pendingRegistration.registeredAt}
          registration={pendingRegistration}
        />
      )}

      <View style={styles.hero}>
        <View style={styles.logoFrame}>
          <Logo style={styles.logo} />
        </View>
        <Text style={[texts.pageTitle, styles.name]} {...a11yHdr()}>
          Tezi Varandel
        </Text>
        <Text style={[texts.label, styles.tagline]} {...a11yHidden}>
          {buildSettings.tagline}
        </Text>
      </View>

      <Card style={styles.card}>
        <Text style={texts.pageTitle} {...a11yHdr(2)}>
          Connexion
        </Text>
        <Text style={[texts.muted, styles.subtitle]}>
          Accédez à votre bibliothèque communautaire
        </Text>
        <Input
          label="Numéro de téléphone"
          required
          value={phone}
          onChangeText={setPhone}
          placeholder={PHONE_EXAMPLE}
          keyboardType="phone-pad"
          autoCapitalize="none"
          autoComplete="tel"
          autoFocus
          editable={!isLoading}
        />
        <PasswordInput
          label={t('login.password')}
          required
          value={password}
          onChangeText={setPassword}
          onSubmitEditing={submit}
          returnKeyType="go"
          editable={!isLoading}
        />
        <Touch
          label="Mot de passe oublié — réinitialiser"
          role="link"
          onPress={() => navigation.navigate('ForgotPassword')}
          style={styles.forgotten}
        >
          <Text style={texts.link}>Mot de passe oublié ?</Text>
        </Touch>
        <GoldButton label={t('login.submit')} loading={isLoading} onPress={submit} />
        <View style={styles.divider}>
          <WordDivider word="ou" />
        </View>
        <Touch
          label="Pas encore membre ? Rejoindre Tezi Varandel"
          role="link"
          onPress={() => navigation.navigate('Register')}
          style={styles.join}
        >
          <Text style={texts.muted}>
            Pas encore membre ? <Text style={texts.link}>Rejoindre</Text>
          </Text>
        </Touch>
      </Card>
    </FormScreen>
  );
}

const styles = themedStyles(() => ({
  content: { padding: Spacing.lg, gap: Spacing.md, justifyContent: 'center' },
  hero: { alignItems: 'center', gap: Spacing.xs, marginBottom: Spacing.sm },
  logoFrame: {
    width: 96,
    height: 96,
    borderRadius: 48,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    backgroundColor: Colors.bgCard,
  },
  logo: { width: 72, height: 72 },
  name: { fontSize: 28, lineHeight: 36, color: Colors.gold, textAlign: 'center' },
  tagline: { letterSpacing: 1.5, textAlign: 'center' },
  card: { padding: Spacing.lg },
  subtitle: { marginTop: Spacing.xs, marginBottom: Spacing.lg },
  forgotten: {
    alignSelf: 'flex-end',
    minHeight: 44,
    justifyContent: 'center',
    marginTop: -Spacing.sm,
    marginBottom: Spacing.sm,
  },
  divider: { marginTop: Spacing.lg, marginBottom: Spacing.sm },
  join: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
}));
