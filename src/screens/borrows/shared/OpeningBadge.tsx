import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import type { OpeningStatus } from '../../../utils/openingStatus';

const TEXTS = {
  open: 'borrows.relay_avail_status_open',
  closed: 'borrows.relay_avail_status_closed',
  appointment: 'borrows.relay_avail_status_rdv',
  unknown: 'borrows.relay_avail_status_unknown',
} as const;

const ICONS = {
  open: 'check-circle',
  closed: 'x-circle',
  appointment: 'calendar',
  unknown: 'clock',
};

const inkOf = (status: OpeningStatus) =>
  ({
    open: Colors.green,
    closed: Colors.red,
    appointment: Colors.gold,
    unknown: Colors.textMuted,
  })[status];

export function OpeningBadge({ status }: { status: OpeningStatus }) {
  const { t } = useLanguage();
  const color = inkOf(status);
  return (
    <View style={[styles.badge, styles[status]]}>
      <Icon name={ICONS[status]} size={12} color={color} />
      <Text style={[styles.text, { color }]}>{t(TEXTS[status])}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: 6,
  },
  open: { borderColor: Colors.greenBorder, backgroundColor: Colors.greenBg },
  closed: { borderColor: Colors.redBorder, backgroundColor: Colors.redBg },
  appointment: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  unknown: { borderColor: Colors.borderFaint, backgroundColor: Colors.bgInput },
  text: { fontFamily: Typography.sansBold, fontSize: 11, lineHeight: 15 },
}));
