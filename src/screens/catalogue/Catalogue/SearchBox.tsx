import type { Ref } from 'react';
import { Text, View, type TextInput } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { SearchField } from '../../../components/inputs/SearchField';
import type { TranslationKey } from '../../../i18n/fr';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

interface Props {
  text: string;
  onChange: (text: string) => void;
  fieldRef: Ref<TextInput>;
  /** Until the next request, after "too many requests". */
  secondsLeft: number;
  offline: { isStale: boolean; text: TranslationKey } | null;
}

export function SearchBox({ text, onChange, fieldRef, secondsLeft, offline }: Props) {
  const { t } = useLanguage();
  return (
    <>
      <SearchField
        ref={fieldRef}
        value={text}
        onChangeText={onChange}
        placeholder={t('catalogue.search_detailed')}
        accessibilityLabel={t('catalogue.search_a11y')}
        clearLabel={t('catalogue.clear_search')}
      />
      {secondsLeft > 0 && (
        <View style={layout.row}>
          <Icon name="clock" size={14} color={Colors.warning} />
          <Text style={[texts.small, layout.fill, { color: Colors.warning }]}>
            {t('catalogue.retry_in')} {secondsLeft}s…
          </Text>
        </View>
      )}
      {offline && (
        <View accessibilityRole="alert" style={[layout.row, styles.offline]}>
          <Icon
            name="alert-triangle"
            size={16}
            color={offline.isStale ? Colors.danger : Colors.warning}
          />
          <Text
            style={[
              texts.small,
              layout.fill,
              { color: offline.isStale ? Colors.danger : Colors.text },
            ]}
          >
            {t(offline.text)}
          </Text>
        </View>
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  offline: {
    padding: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.warningBorder,
    borderRadius: Radius.sm,
    backgroundColor: Colors.warningCard,
  },
}));
