import { useImperativeHandle, useLayoutEffect, useRef, type Ref } from 'react';
import { TextInput, type TextInputProps } from 'react-native';

import { a11yField } from '../../platform/a11y';
import { fitHeight } from '../../platform/views/fitHeight';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { fieldFrame } from './fieldFrame';

interface Props extends TextInputProps {
  value: string;
  onChangeText: (text: string) => void;
  minHeight?: number;
  maxHeight?: number;
  ref?: Ref<TextInput>;
}

export function GrowingField({
  minHeight = 44,
  maxHeight = 140,
  ref,
  onLayout,
  style,
  ...field
}: Props) {
  const { value, placeholder = '' } = field;
  const input = useRef<TextInput>(null);
  useImperativeHandle(ref, () => input.current!);
  useLayoutEffect(() => fitHeight(input.current), [value, placeholder]);
  return (
    <TextInput
      {...a11yField(placeholder)}
      placeholderTextColor={Colors.textFaint}
      selectionColor={Colors.gold}
      maxFontSizeMultiplier={1.4}
      {...field}
      ref={input}
      multiline
      // Another width wraps the text anew, which changes its height.
      onLayout={(event) => {
        fitHeight(input.current);
        onLayout?.(event);
      }}
      style={[styles.field, { minHeight, maxHeight }, style]}
    />
  );
}

const styles = themedStyles(() => ({
  field: {
    ...fieldFrame.box,
    ...fieldFrame.text,
    lineHeight: 21,
    textAlignVertical: 'top',
  },
}));
