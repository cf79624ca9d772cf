import { useState } from 'react';
import { Animated, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useOutdatedPage } from '../../hooks/useOutdatedPage';
import { useReveal } from '../../hooks/useReveal';
import { a11yLive } from '../../platform/a11y';
import { useAuth } from '../../session/AuthProvider';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Shadow, Spacing, Typography } from '../../theme/tokens';

interface Notice {
  title: string;
  text: string;
  label?: string;
}

/** What can be sent offline: the phone keeps it, see `api.postOffline`. */
const LEAVES_LATER =
  "Messages, demandes d'extension et séances de lecture partiront au retour de la connexion. Tout le reste a besoin du réseau.";
const OFFLINE: Notice = {
  title: 'Mode hors-ligne',
  text: LEAVES_LATER,
  label: `Mode hors-ligne actif. ${LEAVES_LATER}`,
};
const OUTDATED: Notice = {
  title: 'Page pas à jour',
  text: "Elle n'a pas pu être rechargée. Elle le sera dès que possible.",
};

/** Above all pages. */
export function OfflineBanner() {
  const { isOffline } = useAuth();
  const isOutdated = useOutdatedPage();
  const { progress, isShown } = useReveal(isOffline || isOutdated, 300);
  const { top } = useSafeAreaInsets();
  // The banner keeps its text while it fades out.
  const [notice, setNotice] = useState(OFFLINE);
  const next = isOffline ? OFFLINE : isOutdated ? OUTDATED : notice;
  if (next !== notice) setNotice(next);
  if (!isShown) return null;

  return (
    <Animated.View
      {...a11yLive('assertive')}
      accessibilityRole="alert"
      accessibilityLabel={notice.label}
      style={[styles.banner, { paddingTop: top || 12, opacity: progress }]}
    >
      <Text style={styles.title} maxFontSizeMultiplier={1.4}>
        {notice.title}
      </Text>
      <Text style={styles.text} maxFontSizeMultiplier={1.4}>
        {notice.text}
      </Text>
    </Animated.View>
  );
}

const styles = themedStyles(() => ({
  banner: {
    zIndex: 1,
    paddingHorizontal: Spacing.md,
    paddingBottom: 12,
    backgroundColor: Colors.orange,
    ...Shadow.card,
  },
  title: { color: '#FFFFFF', fontFamily: Typography.sansBold, fontSize: 13 },
  text: {
    marginTop: 2,
    color: 'rgba(255,255,255,0.9)',
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 15,
  },
}));
