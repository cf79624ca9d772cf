import { Text, View } from 'react-native';

import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';

export function WordDivider({ word }: { word: string }) {
  return (
    <View style={layout.row}>
      <View style={styles.line} />
      <Text style={texts.small}>{word}</Text>
      <View style={styles.line} />
    </View>
  );
}

const styles = themedStyles(() => ({
  line: { flex: 1, height: 1, backgroundColor: Colors.borderFaint },
}));
