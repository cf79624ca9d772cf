import { Platform, Text, View } from 'react-native';

import { a11yHidden, a11yText, requiredLabel } from '../../platform/a11y';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { WholeWords } from '../texts/WholeWords';

interface Props {
  /** Also given to the field, as `labelledBy`. */
  nativeID?: string;
  children: string;
  required?: boolean;
}

export function FieldLabel({ nativeID, children, required = false }: Props) {
  return (
    <View style={styles.row}>
      <WholeWords
        nativeID={nativeID}
        // Android's screen reader takes the field's name from here.
        {...(Platform.OS === 'android' && required && a11yText(requiredLabel(children)))}
        style={[texts.label, layout.shrink]}
      >
        {children}
      </WholeWords>
      {required && (
        <Text {...a11yHidden} maxFontSizeMultiplier={1.6} style={[texts.label, styles.star]}>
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
