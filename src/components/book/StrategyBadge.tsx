import { View } from 'react-native';

import { a11yHidden } from '../../platform/a11y';
import { OneLineText } from '../../platform/views/OneLineText';
import { themedStyles } from '../../theme/themedStyles';
import { Radius, Typography } from '../../theme/tokens';
import { toneColors } from '../../theme/tones';
import { resolveStrategyBadge } from '../../utils/recommendationStrategies';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

interface Props {
  strategy?: string | null;
  onPress: () => void;
}

export function StrategyBadge({ strategy, onPress }: Props) {
  const { label, icon, colorKey } = resolveStrategyBadge(strategy);
  const { text, background, frame } = toneColors(colorKey);
  return (
    <Touch
      label={`Qu'est-ce que ${label} ?`}
      hint="Affiche une explication courte de cette stratégie"
      onPress={onPress}
      style={styles.button}
    >
      <View
        {...a11yHidden}
        style={[styles.badge, { backgroundColor: background, borderColor: frame }]}
      >
        <Icon name={icon} size={10} color={text} />
        <OneLineText style={[styles.label, { color: text }]}>{label}</OneLineText>
      </View>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  button: { alignSelf: 'flex-start', maxWidth: '100%', paddingVertical: 6 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: Radius.full,
  },
  label: { flexShrink: 1, fontFamily: Typography.sansBold, fontSize: 11 },
}));
