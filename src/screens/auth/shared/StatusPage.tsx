import type { ReactNode } from 'react';
import { Linking, ScrollView, Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { Page } from '../../../components/pages/Page';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { a11yHdr } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import { useAuth } from '../../../session/AuthProvider';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { toneColors } from '../../../theme/tones';
import { SUPPORT_WHATSAPP } from '../../../utils/supportContacts';

interface Props {
  icon: IconName;
  tone: 'gold' | 'danger';
  title: string;
  summary: string;
  children: ReactNode;
  logoutText?: string;
}

export function StatusPage({ icon, tone, title, summary, children, logoutText }: Props) {
  const { text, background, frame } = toneColors(tone);
  return (
    <Page edges={['top', 'bottom']}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={[styles.badge, { backgroundColor: background, borderColor: frame }]}>
          <Icon name={icon} size={36} color={text} />
        </View>
        <Text style={[texts.pageTitle, styles.title]} {...a11yHdr()}>
          {title}
        </Text>
        <Text style={[texts.label, styles.summary]}>{summary}</Text>
        <Card style={styles.card}>{children}</Card>
        <SignOutButton label={logoutText} />
      </ScrollView>
    </Page>
  );
}

/** Signing out takes seconds on a slow network: meanwhile the button shows that it was pressed. */
export function SignOutButton({ label = 'Se déconnecter' }: { label?: string }) {
  const { logout, isLeaving } = useAuth();
  return (
    <Touch
      label="Se déconnecter"
      aria-busy={isLeaving}
      disabled={isLeaving}
      onPress={logout}
      style={styles.signOut}
    >
      {isLeaving ? (
        <Spinner color={Colors.textMuted} />
      ) : (
        <Icon name="log-out" size={18} color={Colors.textMuted} />
      )}
      <Text style={[texts.medium, styles.signOutText]}>{label}</Text>
    </Touch>
  );
}

export function StatusFact({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.fact}>
      <Text style={texts.label}>{label}</Text>
      <Text style={texts.body}>{children}</Text>
    </View>
  );
}

interface SupportProps {
  icon: IconName;
  tone: 'gold' | 'danger';
  text: string;
  accessibilityLabel: string;
  hasArrow?: boolean;
  /** Told when WhatsApp does not open: "à …" or "via …". */
  otherContact: string;
}

export function SupportBanner(props: SupportProps) {
  const { icon, tone, text, accessibilityLabel, hasArrow, otherContact } = props;
  const { text: color, background, frame } = toneColors(tone);
  const openChat = () =>
    Linking.openURL(SUPPORT_WHATSAPP).catch(() =>
      TeziAlert.show(
        'Contact administrateur',
        `Impossible d'ouvrir WhatsApp. Écrivez à l'équipe Tezi Varandel ${otherContact}.`,
      ),
    );
  return (
    <Touch
      label={accessibilityLabel}
      hint="Ouvre une conversation WhatsApp avec l'équipe Tezi Varandel"
      onPress={openChat}
      style={[styles.banner, { backgroundColor: background, borderColor: frame }]}
    >
      <Icon name={icon} size={20} color={color} />
      <Text style={[texts.medium, layout.fill, { color }]}>{text}</Text>
      {hasArrow && <Icon name="chevron-right" size={18} color={color} />}
    </Touch>
  );
}

const styles = themedStyles(() => ({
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
  title: { marginTop: Spacing.md, textAlign: 'center' },
  summary: {
    marginTop: Spacing.sm,
    marginBottom: Spacing.lg,
    letterSpacing: 1.5,
    textAlign: 'center',
  },
  card: { alignSelf: 'stretch', gap: Spacing.lg, marginBottom: 12, padding: Spacing.md },
  signOut: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
  },
  signOutText: { color: Colors.textMuted },
  fact: { gap: Spacing.xs },
  banner: {
    alignSelf: 'stretch',
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: Spacing.md,
    borderWidth: 1,
    borderRadius: Radius.md,
  },
}));
