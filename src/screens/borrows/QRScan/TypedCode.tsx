import { Text, View } from 'react-native';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { Input } from '../../../components/inputs/Input';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface Props {
  text: string;
  onType: (text: string) => void;
  canScan: boolean;
  isValidating: boolean;
  onSubmit: () => void;
}

export function TypedCode({ text, onType, canScan, isValidating, onSubmit }: Props) {
  return (
    <View style={styles.block}>
      <Text {...a11yHdr(2)} style={texts.strong}>
        Saisir le code reçu
      </Text>
      <Input
        multiline
        accessibilityLabel="Saisir le code reçu"
        placeholder="Collez le token ici…"
        autoCapitalize="none"
        autoCorrect={false}
        value={text}
        onChangeText={onType}
        style={layout.field}
        inputStyle={[texts.code, styles.text]}
      />
      <GoldButton
        icon="check"
        label="Valider ce code"
        accessibilityLabel="Valider ce code saisi"
        disabled={!text.trim()}
        loading={isValidating}
        onPress={onSubmit}
      />
      {canScan && (
        <View style={styles.divider}>
          <View style={styles.line} />
          <Text style={texts.small}>ou scanner en face à face</Text>
          <View style={styles.line} />
        </View>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { gap: 12, paddingHorizontal: Spacing.md, paddingBottom: 12 },
  text: { minHeight: 80, maxHeight: 120 },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: 1, backgroundColor: Colors.border },
}));
