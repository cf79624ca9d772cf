import { useState } from 'react';
import { Image, Pressable, Text, View } from 'react-native';

import { apiErrorMessage } from '../../../api/errors';
import { useAuth } from '../../../app/AuthProvider';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Card } from '../../../components/lists/Card';
import { FormScreen } from '../../../components/pages/FormScreen';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Input } from '../../../components/inputs/Input';
import { useToast } from '../../../feedback/ToastProvider';
import { a11yHdr, a11yHidden, a11yLink, minHitSlop } from '../../../utils/a11y';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { settings } from '../../../settings';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { PHONE_EXAMPLE, isValidPhone } from '../../../utils/phone';
import { PasswordInput } from '../shared/PasswordInput';
import { PendingRegistrationBlock } from './PendingRegistrationBlock';
import { WordDivider } from '../shared/WordDivider';

/** Signing in changes the session, and the session what is on screen: nothing to navigate here. */
function useSignIn() {
  const { login } = useAuth();
  const { showToast } = useToast();
  const [isLoading, setLoading] = useState(false);

  const refuse = (message: string) => {
    void haptic('warning');
    showToast(message, 'error');
  };

  const signIn = async (phone: string, password: string) => {
    if (!phone.trim() || !password) {
      refuse('Numéro de téléphone et mot de passe requis');
      return;
    }
    if (!isValidPhone(phone)) {
      refuse(`Numéro de téléphone invalide (format attendu : ${PHONE_EXAMPLE})`);
      return;
    }
    setLoading(true);
    void haptic('medium');
    try {
      await login(phone.trim(), password);
      void haptic('success');
    } catch (error) {
      void haptic('error');
      showToast(apiErrorMessage(error), 'error');
    }
    setLoading(false);
  };

  return { isLoading, signIn };
}

export function LoginScreen() {
  const navigation = useAppNavigation();
  const { t } = useLanguage();
  const { pendingRegistration, configError, clearConfigError } = useAuth();
  const { isLoading, signIn } = useSignIn();
  const [phone, setPhone] = useState('');
  const [password, setPassword] = useState('');

  return (
    <FormScreen contentContainerStyle={styles.content}>
      <InfoBanner variant="danger" message={configError ?? ''} onClose={clearConfigError} />
      {pendingRegistration && (
        <PendingRegistrationBlock
          key={pendingRegistration.registeredAt}
          registration={pendingRegistration}
        />
      )}

      <View style={styles.hero}>
        <View style={styles.logoFrame}>
          <Image
            source={require('../../../assets/logo.png')}
            style={styles.logo}
            accessibilityLabel="Logo Tezi Varandel"
          />
        </View>
        <Text style={styles.name} {...a11yHdr()}>
          Tezi Varandel
        </Text>
        <Text style={styles.tagline} {...a11yHidden}>
          {settings.tagline}
        </Text>
      </View>

      <Card style={styles.card}>
        <Text style={styles.title} {...a11yHdr(2)}>
          Connexion
        </Text>
        <Text style={styles.subtitle}>Accédez à votre bibliothèque communautaire</Text>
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
          onSubmitEditing={() => signIn(phone, password)}
          returnKeyType="go"
          editable={!isLoading}
        />
        <Pressable
          onPress={() => navigation.navigate('ForgotPassword')}
          hitSlop={minHitSlop}
          style={styles.forgotten}
          {...a11yLink('Mot de passe oublié — réinitialiser')}
        >
          <Text style={styles.link}>Mot de passe oublié ?</Text>
        </Pressable>
        <GoldButton
          label={t('login.submit')}
          loading={isLoading}
          onPress={() => signIn(phone, password)}
        />
        <View style={styles.divider}>
          <WordDivider word="ou" />
        </View>
        <Pressable
          onPress={() => navigation.navigate('Register')}
          hitSlop={minHitSlop}
          style={styles.join}
          {...a11yLink('Pas encore membre ? Rejoindre Tezi Varandel')}
        >
          <Text style={styles.question}>
            Pas encore membre ? <Text style={styles.link}>Rejoindre</Text>
          </Text>
        </Pressable>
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
  name: { fontFamily: Typography.serif, fontSize: 28, color: Colors.gold },
  tagline: {
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    lineHeight: 16,
    letterSpacing: 1.5,
    textAlign: 'center',
    textTransform: 'uppercase',
    color: Colors.textMuted,
  },
  card: { padding: Spacing.lg },
  title: { fontFamily: Typography.serif, fontSize: 22, color: Colors.text },
  subtitle: {
    marginTop: Spacing.xs,
    marginBottom: Spacing.lg,
    fontFamily: Typography.sans,
    fontSize: 14,
    color: Colors.textMuted,
  },
  forgotten: {
    alignSelf: 'flex-end',
    minHeight: 44,
    justifyContent: 'center',
    marginTop: -Spacing.sm,
    marginBottom: Spacing.sm,
  },
  link: { fontFamily: Typography.sansMedium, fontSize: 14, color: Colors.gold },
  divider: { marginTop: Spacing.lg, marginBottom: Spacing.sm },
  join: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  question: { fontFamily: Typography.sans, fontSize: 14, color: Colors.textMuted },
}));
