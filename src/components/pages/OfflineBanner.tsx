import { Animated, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useReveal } from '../../hooks/useReveal';
import { a11yLive } from '../../platform/a11y';
import { useAuth } from '../../session/AuthProvider';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Shadow, Spacing, Typography } from '../../theme/tokens';

/** Drawn once, above all pages. */
export function OfflineBanner() {
  const { isOffline } = useAuth();
  const { progress, isShown } = useReveal(isOffline, 300);
  const { top } = useSafeAreaInsets();
  if (!isShown) return null;

  return (
    <Animated.View
      {...a11yLive('assertive')}
      accessibilityRole="alert"
      accessibilityLabel="Mode hors-ligne actif. Vos actions seront synchronisées au retour de la connexion."
      style={[styles.banner, { paddingTop: top || 12, opacity: progress }]}
    >
      <Text style={styles.title} maxFontSizeMultiplier={1.4}>
        Mode hors-ligne
      </Text>
      <Text style={styles.text} maxFontSizeMultiplier={1.4}>
        Vos actions sont enregistrées et seront synchronisées dès le retour de la connexion.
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
