import { Platform, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import type { IconName } from '../../theme/iconName';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { toneColors, type Tone } from '../../theme/tones';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { Icon } from '../icons/Icon';

interface Props {
  tone: Tone;
  icon?: IconName;
  title?: string;
  text?: string | null;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

/** Plain information. Screen readers announce an `InfoBanner` as an alert. */
export function Notice({ tone, icon, title, text, style, accessibilityLabel }: Props) {
  const { text: ink, background, frame } = toneColors(tone);
  return (
    <View
      accessible
      role={Platform.OS === 'web' ? 'note' : undefined}
      accessibilityLabel={accessibilityLabel ?? [title, text].filter(Boolean).join('. ')}
      style={[styles.box, { borderColor: frame, backgroundColor: background }, style]}
    >
      {icon && <Icon name={icon} size={18} color={ink} />}
      <View style={styles.texts}>
        {title ? <Text style={[texts.medium, { color: ink }]}>{frenchSpacing(title)}</Text> : null}
        {text ? (
          <Text style={[texts.small, title ? styles.text : { color: ink }]}>
            {frenchSpacing(text)}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  box: { flexDirection: 'row', gap: 10, padding: 12, borderWidth: 1, borderRadius: Radius.md },
  texts: { flex: 1, gap: Spacing.xs },
  text: { color: Colors.text },
}));
