import { ActivityIndicator, Pressable, Text, View } from 'react-native';

import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { a11yBtn, a11yLive, MIN_TAP_SIZE } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { Relays } from './useRelays';

type Load = Pick<Relays, 'relays' | 'isLoading' | 'failure' | 'retry'>;

/** In the place of the rows: the directory is on its way, out of reach, or holds none of them. */
export function ListState({ relays, failure, retry, emptyText }: Load & { emptyText: string }) {
  const { t } = useLanguage();
  if (relays) {
    return (
      <View style={styles.block}>
        <Icon name="map-pin" size={36} color={Colors.textFaint} />
        <Text style={styles.text}>{emptyText}</Text>
      </View>
    );
  }
  if (!failure) {
    return (
      <View style={styles.block}>
        <ActivityIndicator size="large" color={Colors.gold} />
        <Text style={styles.text}>{t('borrows.relay_avail_loading')}</Text>
      </View>
    );
  }
  return (
    <View style={styles.block}>
      <Icon name="alert-triangle" size={36} color={Colors.orange} />
      <Text {...a11yLive()} style={styles.text}>
        {failure}
      </Text>
      <OutlineButton label={t('borrows.relay_avail_retry')} onPress={retry} />
    </View>
  );
}

/**
 * Above rows that are there already: they are asked for again, or that has failed. The first takes no
 * room of its own, or the rows would jump at each opening.
 */
export function LoadBar({ isLoading, failure, retry }: Load) {
  const { t } = useLanguage();
  if (isLoading) {
    return (
      <View style={styles.refreshing}>
        <ActivityIndicator size={14} color={Colors.gold} />
        <Text style={styles.refreshingText}>{t('borrows.relay_avail_refreshing')}</Text>
      </View>
    );
  }
  if (!failure) return null;
  const again = t('borrows.relay_avail_retry');
  return (
    <View style={styles.bar}>
      <Icon name="alert-triangle" size={16} color={Colors.warning} />
      <Text {...a11yLive()} style={styles.barText}>
        {t('borrows.relay_avail_cached', { error: failure })}
      </Text>
      <Pressable
        {...a11yBtn(again)}
        onPress={retry}
        style={({ pressed }) => [styles.link, pressed && styles.pressed]}
      >
        <Text style={styles.linkText}>{again}</Text>
      </Pressable>
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { alignItems: 'center', gap: Spacing.md, padding: Spacing.lg },
  text: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  refreshing: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
  },
  refreshingText: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 12,
    lineHeight: 16,
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: 12,
    borderRadius: Radius.md,
    backgroundColor: Colors.warningBg,
  },
  barText: {
    flex: 1,
    paddingVertical: Spacing.xs,
    color: Colors.warning,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
  },
  link: { justifyContent: 'center', minHeight: MIN_TAP_SIZE },
  linkText: {
    color: Colors.gold,
    fontFamily: Typography.sansBold,
    fontSize: 13,
    textDecorationLine: 'underline',
  },
  pressed: { opacity: 0.7 },
}));
