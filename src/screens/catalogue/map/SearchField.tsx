import { Pressable, TextInput, View } from 'react-native';

import { Icon } from '../../../feedback/Icon';
import { a11yBtn, a11yField, minHitSlop, minTapStyle } from '../../../feedback/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography, adaptiveShadow } from '../../../theme/tokens';

interface Props {
  text: string;
  onChange: (text: string) => void;
  onFocus: () => void;
  onClear: () => void;
}

const PLACEHOLDER = 'Titre, auteur, relais, dépôt…';

export function SearchField({ text, onChange, onFocus, onClear }: Props) {
  return (
    <View style={styles.field}>
      <Icon name="search" size={18} color={Colors.textMuted} />
      <TextInput
        {...a11yField(PLACEHOLDER)}
        value={text}
        onChangeText={onChange}
        onFocus={onFocus}
        placeholder={PLACEHOLDER}
        placeholderTextColor={Colors.textFaint}
        selectionColor={Colors.gold}
        returnKeyType="search"
        autoCorrect={false}
        maxFontSizeMultiplier={1.4}
        style={styles.input}
      />
      {text !== '' && (
        <Pressable
          {...a11yBtn('Effacer la recherche')}
          hitSlop={minHitSlop}
          onPress={onClear}
          style={minTapStyle()}
        >
          <Icon name="x" size={18} color={Colors.textMuted} />
        </Pressable>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 48,
    paddingLeft: 14,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
    ...adaptiveShadow().card,
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingVertical: 0,
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 15,
  },
}));
