import { Text, View } from 'react-native';

import { NotificationBell } from '../../../components/pages/NotificationBell';
import { a11yHdr } from '../../../utils/a11y';
import { Icon, IconTouchable, type IconName } from '../../../components/icons/Icon';
import type { Translate } from '../../../i18n/createTranslate';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  /** Administrators come from their dashboard. */
  onBack?: () => void;
  isReview: boolean;
  isOffice: boolean;
  t: Translate;
}

export function CatalogueHeader({ onBack, isReview, isOffice, t }: Props) {
  return (
    <View style={styles.header}>
      <View style={styles.titleRow}>
        {onBack && (
          <IconTouchable
            name="arrow-left"
            accessibilityLabel={t('catalogue.back_to_admin')}
            onPress={onBack}
          />
        )}
        <View {...a11yHdr()} style={styles.titleRoom}>
          <OneLineText maxFontSizeMultiplier={1.4} style={styles.title}>
            {t('catalogue.title')}
          </OneLineText>
        </View>
        <NotificationBell />
      </View>
      {isReview && <Banner icon="edit-3" text="Sélectionnez un livre à critiquer" />}
      {isOffice && <Banner icon="building-2" text="Livres au siège Tezi Varandel" />}
    </View>
  );
}

function Banner({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View style={styles.banner}>
      <Icon name={icon} size={16} color={Colors.gold} />
      <Text style={styles.bannerText}>{text}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  header: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, minHeight: 52 },
  titleRoom: { flex: 1 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 24 },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    padding: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.sm,
    backgroundColor: Colors.goldBg,
  },
  bannerText: { flex: 1, color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 13 },
}));
