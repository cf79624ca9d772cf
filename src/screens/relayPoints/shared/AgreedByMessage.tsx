import { Text, type StyleProp, type TextStyle } from 'react-native';

import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';

export const AgreedByMessage = ({ style }: { style?: StyleProp<TextStyle> }) => (
  <Text style={[styles.hint, style]}>
    La date, l&apos;heure et le lieu de transfert se conviennent via la messagerie.
  </Text>
);

const styles = themedStyles(() => ({
  hint: {
    color: Colors.textFaint,
    ...texts.italic,
    fontSize: 11,
    lineHeight: 16,
  },
}));
