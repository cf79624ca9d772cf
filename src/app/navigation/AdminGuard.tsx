import { useNavigation } from '@react-navigation/native';
import { useEffect, type ComponentType } from 'react';
import { Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { Touch } from '../../components/buttons/Touch';
import { Icon } from '../../components/icons/Icon';
import { useLeavePage } from '../../components/pages/useLeavePage';
import { a11yHdr, minHitSlop } from '../../platform/a11y';
import { useAuth } from '../../session/AuthProvider';
import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { isAdmitted, type RequiredRole } from './guards';

const SENTENCES: Record<RequiredRole, string> = {
  super_admin: 'Cette section est réservée au super-administrateur.',
  relay: 'Cette section est réservée aux administrateurs et membres-relais.',
  admin: 'Cette section est réservée aux administrateurs.',
};

export function withAdminGuard(Screen: ComponentType, required: RequiredRole = 'admin') {
  return function AdminGuard(props: object) {
    const { user } = useAuth();
    if (!user) return <SignedOut />;
    return isAdmitted(user, required) ? (
      <Screen {...props} />
    ) : (
      <AccessDenied required={required} />
    );
  };
}

function SignedOut() {
  const navigation = useNavigation();
  useEffect(() => {
    navigation.reset({ index: 0, routes: [{ name: 'MainTabs' }] });
  }, [navigation]);
  return null;
}

function AccessDenied({ required }: { required: RequiredRole }) {
  const leave = useLeavePage();
  return (
    <SafeAreaView
      style={styles.page}
      role="alert"
      aria-label={`Accès refusé. ${SENTENCES[required]}`}
    >
      <Icon name="lock" size={56} />
      <Text style={styles.title} {...a11yHdr()}>
        Accès refusé
      </Text>
      <Text style={styles.sentence}>{SENTENCES[required]}</Text>
      <Touch label="Retour" hitSlop={minHitSlop} onPress={leave} style={layout.tap}>
        <Text style={styles.back}>Retour</Text>
      </Touch>
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
    backgroundColor: Colors.bg,
  },
  title: { fontFamily: Typography.serif, fontSize: 24, color: Colors.text },
  sentence: {
    fontFamily: Typography.sans,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: Colors.textMuted,
  },
  back: { fontFamily: Typography.sansBold, fontSize: 15, color: Colors.gold },
}));
