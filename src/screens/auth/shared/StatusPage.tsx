import type { ReactNode } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useAuth } from '../../../app/AuthProvider';
import { Card } from '../../../components/lists/Card';
import { toneColors } from '../../../components/notices/tones';
import { useTapGuard } from '../../../components/buttons/useTapGuard';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { a11yBtn, a11yHdr, minHitSlop } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  icon: IconName;
  tone: 'gold' | 'danger';
  title: string;
  summary: string;
  children: ReactNode;
  logoutText?: string;
}

/** The only page of an account that cannot use the app: why, what to do, and the way out. */
export function StatusPage({
  icon,
  tone,
  title,
  summary,
  children,
  logoutText = 'Se déconnecter',
}: Props) {
  const { logout } = useAuth();
  const leave = useTapGuard(logout);
  const { text, background, frame } = toneColors(tone);
  return (
    <SafeAreaView style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={[styles.badge, { backgroundColor: background, borderColor: frame }]}>
          <Icon name={icon} size={36} color={text} />
        </View>
        <Text style={styles.title} {...a11yHdr()}>
          {title}
        </Text>
        <Text style={styles.summary}>{summary}</Text>
        <Card style={styles.card}>{children}</Card>
        <Pressable
          onPress={leave}
          hitSlop={minHitSlop}
          style={styles.logout}
          {...a11yBtn('Se déconnecter')}
        >
          <Icon name="log-out" size={18} color={Colors.textMuted} />
          <Text style={styles.logoutText}>{logoutText}</Text>
        </Pressable>
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: Spacing.lg,
    paddingHorizontal: Spacing.md,
  },
  badge: {
    width: 80,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 40,
  },
  title: {
    marginTop: Spacing.md,
    fontFamily: Typography.serif,
    fontSize: 24,
    textAlign: 'center',
    color: Colors.text,
  },
  summary: {
    marginTop: Spacing.sm,
    marginBottom: Spacing.lg,
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    lineHeight: 16,
    letterSpacing: 1.5,
    textAlign: 'center',
    color: Colors.textMuted,
  },
  card: { alignSelf: 'stretch', gap: Spacing.lg, padding: Spacing.md },
  logout: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
  },
  logoutText: { fontFamily: Typography.sansMedium, fontSize: 15, color: Colors.textMuted },
}));
