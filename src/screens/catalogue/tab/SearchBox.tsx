import { useEffect, useRef } from 'react';
import { TextInput, View } from 'react-native';

import { Icon, IconTouchable } from '../../../feedback/Icon';
import type { Translate } from '../../../i18n/createTranslate';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

const BEFORE_FOCUS = 250;

interface Props {
  text: string;
  onChange: (text: string) => void;
  onClear: () => void;
  /** Each new value that is not null opens the keyboard. */
  focusRequest: object | null;
  t: Translate;
}

export function SearchBox({ text, onChange, onClear, focusRequest, t }: Props) {
  const field = useRef<TextInput>(null);

  useEffect(() => {
    if (!focusRequest) return;
    const timer = setTimeout(() => field.current?.focus(), BEFORE_FOCUS);
    return () => clearTimeout(timer);
  }, [focusRequest]);

  return (
    <View style={styles.box}>
      <Icon name="search" size={18} color={Colors.textMuted} />
      <TextInput
        ref={field}
        value={text}
        onChangeText={onChange}
        placeholder={t('catalogue.search_detailed')}
        placeholderTextColor={Colors.textMuted}
        accessibilityLabel={t('catalogue.search_a11y')}
        returnKeyType="search"
        maxFontSizeMultiplier={1.4}
        style={styles.field}
      />
      {text !== '' && (
        <IconTouchable
          name="x"
          size={18}
          color={Colors.textMuted}
          accessibilityLabel={t('catalogue.clear_search')}
          onPress={onClear}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 46,
    paddingLeft: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  // At 16 points and above, iOS browsers do not zoom into the field.
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    paddingVertical: 0,
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 16,
  },
}));
