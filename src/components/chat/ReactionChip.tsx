import { Text } from 'react-native';

import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';

interface Props {
  emoji: string;
  count: number;
  isMine: boolean;
  label: string;
  onPress: () => void;
}

export const ReactionChip = ({ emoji, count, isMine, label, onPress }: Props) => (
  <Touch
    label={label}
    hitSlop={{ top: 10, bottom: 10 }}
    onPress={onPress}
    style={[styles.chip, isMine && styles.mine]}
  >
    <Text allowFontScaling={false} style={styles.emoji}>
      {emoji}
    </Text>
    <Text style={[texts.fine, texts.bold, isMine && { color: Colors.gold }]}>{count}</Text>
  </Touch>
);

const styles = themedStyles(() => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: 26,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgInput,
  },
  mine: { borderColor: Colors.gold, backgroundColor: Colors.goldBg },
  emoji: { fontSize: 13 },
}));
