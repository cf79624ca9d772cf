import { memo, use, useId, type ReactNode, type Ref } from 'react';
import {
  Platform,
  StyleSheet,
  Text,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { useAnnouncement } from '../../hooks/useAnnouncement';
import { SheetEntries } from '../../hooks/useSheetEntries';
import { a11yField } from '../../platform/a11y';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing } from '../../theme/tokens';
import { fieldFrame } from './fieldFrame';
import { FieldLabel } from './FieldLabel';
import { SpokenLabel } from './SpokenLabel';

interface Props extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>;
  label?: string;
  error?: string | null;
  required?: boolean;
  style?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
  end?: ReactNode;
}

/** iPhone browsers zoom into a field with text under 16 px, and stay zoomed. */
const isZoomedInto = (style: StyleProp<TextStyle>) =>
  Platform.OS === 'web' && (StyleSheet.flatten(style)?.fontSize ?? 16) < 16;

/** Memoised: typing in one field must not redraw the others of a long form. */
export const Input = memo(function Input({
  label,
  error,
  required = false,
  style,
  inputStyle,
  end,
  ...field
}: Props) {
  const { placeholder, accessibilityLabel: spoken } = field;
  const labelId = useId();
  useAnnouncement(error);
  const sheet = use(SheetEntries);
  const write = (text: string) => {
    if (field.multiline) sheet?.noteText(label ?? spoken ?? '', field.value ?? '', text);
    field.onChangeText?.(text);
  };
  return (
    <View style={[styles.block, style]}>
      {label ? (
        <View style={styles.label}>
          <FieldLabel nativeID={labelId} required={required}>
            {label}
          </FieldLabel>
        </View>
      ) : null}
      {!label && spoken ? <SpokenLabel nativeID={labelId}>{spoken}</SpokenLabel> : null}
      <View>
        <TextInput
          // A password's placeholder is made of dots, which nobody needs to hear.
          accessibilityHint={/\w/.test(placeholder ?? '') ? placeholder : undefined}
          {...a11yField(label ?? placeholder ?? '', {
            required,
            error,
            labelledBy: label || spoken ? labelId : undefined,
          })}
          placeholderTextColor={Colors.textFaint}
          selectionColor={Colors.gold}
          maxFontSizeMultiplier={1.4}
          style={[
            styles.field,
            field.multiline && styles.multiline,
            error ? styles.fieldInError : null,
            inputStyle,
            isZoomedInto(inputStyle) && styles.browserField,
          ]}
          {...field}
          onChangeText={write}
        />
        {end ? <View style={styles.end}>{end}</View> : null}
      </View>
      {error ? (
        <Text role="alert" aria-live="assertive" style={[texts.error, styles.error]}>
          {error}
        </Text>
      ) : null}
    </View>
  );
});

const styles = themedStyles(() => ({
  block: { marginBottom: Spacing.md },
  label: { marginBottom: Spacing.xs },
  field: { ...fieldFrame.box, ...fieldFrame.text, minHeight: 48 },
  browserField: { fontSize: 16 },
  multiline: { minHeight: 110, textAlignVertical: 'top' },
  end: { position: 'absolute', right: 4, top: 0, bottom: 0, justifyContent: 'center' },
  // Less padding for the thicker border, so that the text does not move.
  fieldInError: {
    paddingHorizontal: 11,
    paddingVertical: 9,
    borderWidth: 2,
    borderColor: Colors.danger,
  },
  error: { marginTop: Spacing.xs },
}));
