import { Text, View } from 'react-native';

import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { WholeWords } from '../texts/WholeWords';

interface Props {
  children: string;
  required?: boolean;
}

export function FieldLabel({ children, required = false }: Props) {
  return (
    <View style={styles.row}>
      <WholeWords style={[texts.label, layout.shrink]}>{children}</WholeWords>
      {required && (
        <Text maxFontSizeMultiplier={1.6} style={[texts.label, styles.star]}>
          {' *'}
        </Text>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row' },
  star: { color: Colors.danger },
}));
