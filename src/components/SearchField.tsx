import type { Ref } from 'react';
import { TextInput, View, type StyleProp, type TextInputProps, type ViewStyle } from 'react-native';

import { Icon, IconTouchable } from '../feedback/Icon';
import { themedStyles } from '../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../theme/tokens';

interface Props extends Omit<TextInputProps, 'style'> {
  value: string;
  onChangeText: (text: string) => void;
  clearLabel?: string;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<TextInput>;
}

export function SearchField({
  value,
  onChangeText,
  clearLabel = 'Effacer la recherche',
  style,
  ...field
}: Props) {
  return (
    <View style={[styles.box, style]}>
      <View style={styles.icon}>
        <Icon name="search" size={18} color={Colors.textMuted} />
      </View>
      <TextInput
        value={value}
        onChangeText={onChangeText}
        placeholderTextColor={Colors.textMuted}
        selectionColor={Colors.gold}
        returnKeyType="search"
        autoCorrect={false}
        autoCapitalize="none"
        maxFontSizeMultiplier={1.4}
        style={styles.field}
        {...field}
      />
      {value !== '' && (
        <IconTouchable
          name="x"
          size={18}
          color={Colors.textMuted}
          accessibilityLabel={clearLabel}
          onPress={() => onChangeText('')}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 46,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  // Over the field, whose outline browsers draw around all of it.
  icon: { position: 'absolute', left: 12, pointerEvents: 'none' },
  // At 16 points and above, iOS browsers do not zoom into the field.
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    paddingVertical: 0,
    paddingLeft: 12 + 18 + Spacing.sm,
    borderRadius: Radius.md,
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 16,
  },
}));
