import { Pressable, Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { toneColors } from '../../../components/notices/tones';
import { WholeWords } from '../../../components/texts/WholeWords';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yBtn, a11yHidden, a11yText } from '../../../utils/a11y';

interface Counter {
  icon: IconName;
  value: number | string;
  label: string;
  /** How it has changed within a month. */
  delta?: number;
  onPress?: () => void;
}

/** The member's figures side by side; each leads to what it counts. */
export const ProfileStatsBar = ({ stats }: { stats: Counter[] }) => (
  <View style={styles.row}>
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
      <WholeWords style={[texts.fine, styles.label]}>{label}</WholeWords>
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
    <Pressable
      {...a11yBtn(spoken)}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      {content}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: Spacing.sm },
  card: {
    flex: 1,
    paddingVertical: 10,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  pressed: { opacity: 0.7 },
  content: { alignItems: 'center', gap: 2 },
  label: { textAlign: 'center' },
  change: { paddingHorizontal: 6, borderWidth: 1, borderRadius: Radius.full, overflow: 'hidden' },
}));
