import { Text, View } from 'react-native';

import type { Streak } from '../../../api/activity';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Icon } from '../../../components/icons/Icon';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { streakStep } from './badgeProgress';

/** On how many days in a row the member has read, and how far the next step is. */
export function StreakRow({ streak }: { streak: Streak }) {
  const { current_streak_days: run = 0, longest_streak_days: record = 0, is_active: isActive } = streak;
  const { text, percent } = streakStep(run);
  return (
    <View style={styles.row}>
      <Icon name="fire" size={28} color={isActive ? Colors.orange : Colors.textMuted} />
      <View style={styles.words}>
        <Text style={texts.strong}>{counted(run, 'jour') + (isActive ? ' •' : '')}</Text>
        <Text style={texts.small}>{`Streak actuel · Record : ${counted(record, 'jour')}`}</Text>
        <ProgressBar percent={percent} />
        <Text style={texts.fine}>{text}</Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 12 },
  words: { flex: 1, gap: Spacing.xs },
}));
