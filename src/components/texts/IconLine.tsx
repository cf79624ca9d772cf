import { View, type StyleProp, type ViewStyle } from 'react-native';

import type { IconName } from '../../theme/iconName';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { Icon } from '../icons/Icon';
import { ShortText } from './ShortText';

interface Props {
  icon: IconName;
  text?: string | null;
  lines?: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

export function IconLine({ icon, text, lines, color = Colors.textMuted, style }: Props) {
  if (!text) return null;
  return (
    <View style={[styles.row, style]}>
      <View style={styles.icon}>
        <Icon name={icon} size={14} color={color} />
      </View>
      <ShortText lines={lines} style={[texts.small, layout.fill, { color, minWidth: 0 }]}>
        {frenchSpacing(text)}
      </ShortText>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 8 },
  // As high as a line of text, so that the icon stands level with the first.
  icon: { height: 19, justifyContent: 'center' },
}));
