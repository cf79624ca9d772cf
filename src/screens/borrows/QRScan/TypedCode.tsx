import { useState } from 'react';
import { Text, View } from 'react-native';

import { Input } from '../../../components/inputs/Input';
import { PageButton } from '../../../components/buttons/PageButton';
import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { MONOSPACED } from './monospaced';

interface Props {
  isValidating: boolean;
  onSubmit: (text: string) => void;
}

/** For the code of a parcel, which comes by message. */
export function TypedCode({ isValidating, onSubmit }: Props) {
  const [text, setText] = useState('');
  return (
    <View style={styles.block}>
      <Text {...a11yHdr(2)} style={styles.title}>
        Saisir le code reçu
      </Text>
      <Input
        multiline
        accessibilityLabel="Saisir le code reçu"
        placeholder="Collez le token ici…"
        autoCapitalize="none"
        autoCorrect={false}
        value={text}
        onChangeText={setText}
        style={styles.field}
        inputStyle={styles.text}
      />
      <PageButton
        icon="check"
        label="Valider ce code"
        accessibilityLabel="Valider ce code saisi"
        disabled={!text.trim()}
        loading={isValidating}
        onPress={() => onSubmit(text)}
      />
      <View style={styles.divider}>
        <View style={styles.line} />
        <Text style={styles.or}>ou scanner en face à face</Text>
        <View style={styles.line} />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { gap: 12, paddingHorizontal: Spacing.md, paddingBottom: 12 },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15 },
  field: { marginBottom: 0 },
  text: { minHeight: 80, maxHeight: 120, fontFamily: MONOSPACED },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: 1, backgroundColor: Colors.border },
  or: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
}));
