import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useNow } from '../../../hooks/useTimed';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { timeAgo } from '../../../utils/timeAgo';
import type { GoalChange } from './goalHistory';

const SHOWN = 5;

export function GoalHistoryBox({ changes }: { changes: GoalChange[] }) {
  const now = useNow();
  if (changes.length === 0) return null;
  const shown = changes.slice(-SHOWN).reverse();
  return (
    <View style={styles.box}>
      <View style={styles.row}>
        <Icon name="history" size={14} color={Colors.textMuted} />
        <Text style={texts.label}>HISTORIQUE</Text>
      </View>
      {shown.map(({ at, target }, index) => {
        const change = target - (shown[index + 1]?.target ?? target);
        return (
          <View key={at} style={styles.row}>
            <Text style={[texts.small, layout.fill]}>{timeAgo(at, now, 'goal')}</Text>
            <Text style={texts.medium}>{target}</Text>
            {change !== 0 && (
              <StatusBadge
                label={change > 0 ? `+${change}` : String(change)}
                variant={change > 0 ? 'green' : 'warning'}
              />
            )}
          </View>
        );
      })}
    </View>
  );
}

const styles = themedStyles(() => ({
  box: {
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
