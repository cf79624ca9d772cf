import { Pressable, Text, View } from 'react-native';

import { SearchField } from '../../../components/inputs/SearchField';
import { a11yToggle, MIN_TAP_SIZE } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import type { Relays } from './useRelays';

interface Props extends Pick<Relays, 'isOpenOnly' | 'search' | 'setSearch' | 'toggleOpenOnly'> {
  onSearchFocus: () => void;
}

export function RelayFilter({
  isOpenOnly,
  search,
  setSearch,
  toggleOpenOnly,
  onSearchFocus,
}: Props) {
  const { t } = useLanguage();
  const color = isOpenOnly ? Colors.success : Colors.textMuted;
  return (
    <View style={styles.row}>
      <Pressable
        {...a11yToggle(
          t(isOpenOnly ? 'borrows.relay_avail_open_all' : 'borrows.relay_avail_open_only'),
          isOpenOnly,
          'switch',
        )}
        onPress={() => {
          void haptic('light');
          toggleOpenOnly();
        }}
        style={({ pressed }) => [
          styles.toggle,
          isOpenOnly && styles.on,
          pressed && styles.pressed,
        ]}
      >
        <Icon name={isOpenOnly ? 'check-circle' : 'clock'} size={16} color={color} />
        <Text style={[styles.text, { color }]}>{t('borrows.relay_avail_open_only')}</Text>
      </Pressable>
      <SearchField
        value={search}
        onChangeText={setSearch}
        onFocus={onSearchFocus}
        placeholder={t('borrows.relay_avail_search')}
        accessibilityLabel={t('borrows.relay_avail_search_label')}
        clearLabel={t('borrows.relay_avail_clear')}
        style={styles.search}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: MIN_TAP_SIZE + 2,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  on: { borderColor: Colors.greenBorder, backgroundColor: Colors.greenBg },
  pressed: { opacity: 0.7 },
  text: { fontFamily: Typography.sansMedium, fontSize: 13 },
  // On the narrowest phones it takes a line of its own.
  search: { flexGrow: 1, flexBasis: 170 },
}));
