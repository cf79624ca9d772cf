import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { WholeWords } from '../../../components/texts/WholeWords';
import { a11yHidden, a11yText } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { toneColors } from '../../../theme/tones';

interface Counter {
  icon: IconName;
  value: number | string;
  label: string;
  delta?: number;
  onPress?: () => void;
}

export const ProfileStatsBar = ({ stats }: { stats: Counter[] }) => (
  <View style={layout.columns}>
    {stats.map((counter) => (
      <CounterCard key={counter.label} {...counter} />
    ))}
  </View>
);

function CounterCard({ icon, value, label, delta, onPress }: Counter) {
  const change = typeof delta === 'number' && delta !== 0 ? delta : null;
  const changeText = change && `${change > 0 ? '▲' : '▼'} ${Math.abs(change)}`;
  const { text, background, frame } = toneColors((change ?? 0) > 0 ? 'green' : 'red');
  const spoken = `${label} : ${value}${changeText ? `, ${changeText} vs mois dernier` : ''}`;
  const content = (
    <View {...(onPress && a11yHidden)} style={styles.content}>
      <Icon name={icon} size={18} />
      <Text maxFontSizeMultiplier={1.4} style={texts.title}>
        {value}
      </Text>
      <WholeWords style={[texts.fine, texts.centred]}>{label}</WholeWords>
      {changeText && (
        <Text
          style={[
            texts.fine,
            texts.bold,
            styles.change,
            { color: text, borderColor: frame, backgroundColor: background },
          ]}
        >
          {changeText}
        </Text>
      )}
    </View>
  );
  if (!onPress) {
    return (
      <View {...a11yText(spoken)} style={styles.card}>
        {content}
      </View>
    );
  }
  return (
    <Touch label={spoken} onPress={onPress} style={styles.card}>
      {content}
    </Touch>
  );
}

const styles = themedStyles(() => ({
  card: {
    flex: 1,
    paddingVertical: 10,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  content: { alignItems: 'center', gap: 2 },
  change: { paddingHorizontal: 6, borderWidth: 1, borderRadius: Radius.full, overflow: 'hidden' },
}));
