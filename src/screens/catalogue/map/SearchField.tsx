import { View } from 'react-native';

import { Input } from '../../../components/Input';
import { Icon, IconTouchable } from '../../../feedback/Icon';
import { minHitSlop } from '../../../feedback/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, adaptiveShadow } from '../../../theme/tokens';

interface Props {
  text: string;
  onChange: (text: string) => void;
  onFocus: () => void;
  onClear: () => void;
}

export function SearchField({ text, onChange, onFocus, onClear }: Props) {
  return (
    <View>
      <Input
        value={text}
        onChangeText={onChange}
        onFocus={onFocus}
        placeholder="Titre, auteur, relais, dépôt…"
        returnKeyType="search"
        autoCorrect={false}
        style={styles.block}
        inputStyle={styles.input}
      />
      <View style={styles.icon}>
        <Icon name="search" size={18} color={Colors.textMuted} />
      </View>
      {text !== '' && (
        <IconTouchable
          name="x"
          size={18}
          color={Colors.textMuted}
          accessibilityLabel="Effacer la recherche"
          hitSlop={minHitSlop}
          onPress={onClear}
          style={styles.clear}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { marginBottom: 0 },
  input: {
    paddingLeft: 42,
    paddingRight: 46,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
    // Below 16 points, browsers on iPhones zoom into the field.
    fontSize: 16,
    ...adaptiveShadow().card,
  },
  icon: { position: 'absolute', left: 15, top: 15, pointerEvents: 'none' },
  clear: { position: 'absolute', right: 4, top: 2 },
}));
