import { Text, View } from 'react-native';

import { useLanguage } from '../../i18n/LanguageProvider';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import type { OpeningStatus } from '../../utils/openingStatus';
import { Icon } from '../icons/Icon';

const STATUS_TEXTS = {
  open: 'borrows.relay_avail_status_open',
  closed: 'borrows.relay_avail_status_closed',
  appointment: 'borrows.relay_avail_status_rdv',
  unknown: 'borrows.relay_avail_status_unknown',
} as const;

const STATUS_ICONS = {
  open: 'check-circle',
  closed: 'x-circle',
  appointment: 'calendar',
  unknown: 'clock',
};

const inkOf = (status: OpeningStatus) =>
  ({
    open: Colors.success,
    closed: Colors.red,
    appointment: Colors.gold,
    unknown: Colors.textMuted,
  })[status];

export function OpeningBadge({ status }: { status: OpeningStatus }) {
  const { t } = useLanguage();
  const color = inkOf(status);
  return (
    <View style={[styles.badge, styles[status]]}>
      <Icon name={STATUS_ICONS[status]} size={12} color={color} />
      <Text style={[texts.fine, texts.bold, { color }]}>{t(STATUS_TEXTS[status])}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderWidth: 1,
    borderRadius: 6,
  },
  open: { borderColor: Colors.greenBorder, backgroundColor: Colors.greenCard },
  closed: { borderColor: Colors.redBorder, backgroundColor: Colors.redCard },
  appointment: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
  unknown: { borderColor: Colors.borderFaint, backgroundColor: Colors.bgInput },
}));
