import { useEffect, useImperativeHandle, useRef, type Ref } from 'react';
import {
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { a11yHidden, MIN_TAP_SIZE } from '../../platform/a11y';
import { OneLineText } from '../../platform/views/OneLineText';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { Icon, IconTouchable } from '../icons/Icon';
import { markSearchField } from '../pages/fieldInSight';
import { fieldFrame } from './fieldFrame';

interface Props extends Omit<TextInputProps, 'style'> {
  value: string;
  onChangeText: (text: string) => void;
  clearLabel?: string;
  hasIcon?: boolean;
  style?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
  ref?: Ref<TextInput>;
}

/** Search with `useTypingPause`, not at each letter. */
export function SearchField({
  value,
  onChangeText,
  clearLabel = 'Effacer la recherche',
  hasIcon = true,
  style,
  inputStyle,
  ref,
  ...field
}: Props) {
  const own = useRef<TextInput>(null);
  useImperativeHandle(ref, () => own.current!);
  useEffect(() => markSearchField(own.current!), []);
  return (
    <View style={style}>
      <TextInput
        ref={own}
        accessibilityLabel={field.placeholder}
        value={value}
        onChangeText={onChangeText}
        // Drawn as a text below, which shrinks to fit: the field would cut it on small phones.
        placeholderTextColor="transparent"
        selectionColor={Colors.gold}
        returnKeyType="search"
        autoCorrect={false}
        autoCapitalize="none"
        maxFontSizeMultiplier={1.4}
        style={[styles.field, !hasIcon && styles.plain, value !== '' && styles.filled, inputStyle]}
        {...field}
      />
      {hasIcon && (
        <View style={styles.icon}>
          <Icon name="search" size={18} color={Colors.textMuted} />
        </View>
      )}
      {value === '' && (
        <View {...a11yHidden} style={[styles.invitation, !hasIcon && styles.plainInvitation]}>
          <OneLineText
            maxFontSizeMultiplier={1.4}
            minimumFontScale={0.65}
            style={styles.invitationText}
          >
            {field.placeholder}
          </OneLineText>
        </View>
      )}
      {value !== '' && (
        <IconTouchable
          name="x"
          size={18}
          color={Colors.textMuted}
          accessibilityLabel={clearLabel}
          onPress={() => onChangeText('')}
          style={styles.clear}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  // Fills the box, so that a browser's focus ring surrounds it.
  field: {
    minHeight: 46,
    paddingVertical: 0,
    paddingLeft: 12 + 18 + Spacing.sm,
    paddingRight: Spacing.xs,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
    ...fieldFrame.text,
  },
  plain: { paddingLeft: 12 },
  filled: { paddingRight: MIN_TAP_SIZE },
  invitation: {
    position: 'absolute',
    top: 0,
    right: Spacing.sm,
    bottom: 0,
    left: 13 + 18 + Spacing.sm,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  plainInvitation: { left: 13 },
  invitationText: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 16 },
  icon: { position: 'absolute', left: 12, top: 14, pointerEvents: 'none' },
  clear: { position: 'absolute', right: 1, top: 1 },
}));
