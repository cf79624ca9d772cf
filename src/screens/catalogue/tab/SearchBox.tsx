import { useEffect, useRef } from 'react';
import type { TextInput } from 'react-native';

import { SearchField } from '../../../components/inputs/SearchField';
import type { Translate } from '../../../i18n/createTranslate';

const BEFORE_FOCUS = 250;

interface Props {
  text: string;
  onChange: (text: string) => void;
  /** Each new value that is not null opens the keyboard. */
  focusRequest: object | null;
  t: Translate;
}

export function SearchBox({ text, onChange, focusRequest, t }: Props) {
  const field = useRef<TextInput>(null);

  useEffect(() => {
    if (!focusRequest) return;
    const timer = setTimeout(() => field.current?.focus(), BEFORE_FOCUS);
    return () => clearTimeout(timer);
  }, [focusRequest]);

  return (
    <SearchField
      ref={field}
      value={text}
      onChangeText={onChange}
      placeholder={t('catalogue.search_detailed')}
      accessibilityLabel={t('catalogue.search_a11y')}
      clearLabel={t('catalogue.clear_search')}
    />
  );
}
