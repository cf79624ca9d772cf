import { Text, View } from 'react-native';

import type { BookStats } from '../../../api/books';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import type { Translate } from '../../../i18n/createTranslate';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  totals: Partial<BookStats>;
  isPanelShown: boolean;
  onTogglePanel: () => void;
  t: Translate;
}

/** How many books there are, free and lent. Its place is kept until the figures are there. */
export function KeyFigures({ totals, isPanelShown, onTogglePanel, t }: Props) {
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
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  room: { flex: 1, alignItems: 'flex-start' },
  text: {
    marginRight: Spacing.xs,
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 12,
  },
}));
