import { Text, View } from 'react-native';

import type { BookStats } from '../../../api/books';
import { Icon, type IconName, IconTouchable } from '../../../components/icons/Icon';
import { NotificationBell } from '../../../components/pages/NotificationBell';
import type { Translate } from '../../../i18n/createTranslate';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { a11yHdr } from '../../../utils/a11y';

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

interface KeyFiguresProps {
  totals: Partial<BookStats>;
  isPanelShown: boolean;
  onTogglePanel: () => void;
  t: Translate;
}

/** How many books there are, free and lent. Its place is kept until the figures are there. */
export function KeyFigures({ totals, isPanelShown, onTogglePanel, t }: KeyFiguresProps) {
  const { total, available, borrowed } = totals;
  if (total === undefined || total === null) return <View style={styles.row} />;
  const label = (key: 'total' | 'available' | 'borrowed') => t(`catalogue.kpi_${key}`).toLowerCase();
  return (
    <View style={styles.row}>
      <Icon name="layers" size={14} color={Colors.textMuted} />
      <View style={styles.room}>
        <OneLineText style={styles.text}>
          {total} {label('total')}
          {'  •  '}
          <Text style={{ color: Colors.green }}>
            {available ?? '—'} {label('available')}
          </Text>
          {'  •  '}
          <Text style={{ color: Colors.gold }}>
            {borrowed ?? '—'} {label('borrowed')}
          </Text>
        </OneLineText>
      </View>
      <IconTouchable
        name={isPanelShown ? 'chevron-up' : 'chevron-down'}
        size={20}
        accessibilityLabel={
          isPanelShown
            ? 'Masquer la recherche et les filtres'
            : 'Afficher la recherche et les filtres'
        }
        onPress={onTogglePanel}
      />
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
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  room: { flex: 1, alignItems: 'flex-start' },
  text: {
    marginRight: Spacing.xs,
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 12,
  },
}));
