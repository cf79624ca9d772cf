import { Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { useSpoken } from '../../hooks/useSpoken';
import { a11yHdr } from '../../platform/a11y';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Touch } from '../buttons/Touch';
import { Roomy } from './Roomy';

interface Props {
  children: string;
  /** "serif" over the sections of a page, "capitals" over the groups of a form. */
  look?: 'serif' | 'capitals';
  level?: number;
  action?: { label: string; onPress: () => void };
  style?: StyleProp<ViewStyle>;
}

export function SectionTitle({ children, look = 'serif', level = 2, action, style }: Props) {
  return (
    <View style={[styles.row, style]}>
      <Roomy>
        <Text
          {...useSpoken(a11yHdr(level))}
          maxFontSizeMultiplier={1.4}
          style={look === 'serif' ? texts.heading : styles.capitals}
        >
          {children}
        </Text>
      </Roomy>
      {action && (
        <Touch label={action.label} onPress={action.onPress} style={[layout.tap, styles.action]}>
          <Text maxFontSizeMultiplier={1.4} style={texts.link}>
            {action.label}
          </Text>
        </Touch>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  capitals: { ...texts.label, ...texts.bold, fontSize: 12 },
  // Tall enough for a finger, while the heading keeps its height.
  action: { marginVertical: -10 },
}));
