import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import type { Translate } from '../../../i18n/createTranslate';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  /** Until the service is asked again, after it wanted to be left alone. */
  secondsLeft: number;
  /** Set while the books come from the phone. */
  offline: { stale: boolean } | null;
  t: Translate;
}

export function ListNotices({ secondsLeft, offline, t }: Props) {
  return (
    <>
      {secondsLeft > 0 && (
        <View style={styles.notice}>
          <Icon name="clock" size={14} color={Colors.warning} />
          <Text style={[styles.text, { color: Colors.warning }]}>
            {t('catalogue.retry_in')} {secondsLeft}s…
          </Text>
        </View>
      )}
      {offline && (
        <View accessibilityRole="alert" style={[styles.notice, styles.offline]}>
          <Icon
            name="alert-triangle"
            size={16}
            color={offline.stale ? Colors.danger : Colors.warning}
          />
          <Text style={[styles.text, offline.stale && { color: Colors.danger }]}>
            {t(offline.stale ? 'catalogue.offline_cache_stale' : 'catalogue.offline_cache_fresh')}
          </Text>
        </View>
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  notice: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  offline: {
    padding: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.warningBorder,
    borderRadius: Radius.sm,
    backgroundColor: Colors.warningBg,
  },
  text: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
  },
}));
