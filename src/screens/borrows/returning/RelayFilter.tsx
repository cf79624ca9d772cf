import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SearchField } from '../../../components/inputs/SearchField';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import type { Relays } from './useRelays';

type Props = Pick<Relays, 'isOpenOnly' | 'search' | 'setSearch' | 'toggleOpenOnly'>;

export function RelayFilter({ isOpenOnly, search, setSearch, toggleOpenOnly }: Props) {
  const { t } = useLanguage();
  const color = isOpenOnly ? Colors.success : Colors.textMuted;
  return (
    <View style={layout.wrap}>
      <Touch
        label={t(isOpenOnly ? 'borrows.relay_avail_open_all' : 'borrows.relay_avail_open_only')}
        role="switch"
        isChosen={isOpenOnly}
        onPress={() => {
          void haptic('light');
          toggleOpenOnly();
        }}
        style={[styles.toggle, isOpenOnly && styles.on]}
      >
        <Icon name={isOpenOnly ? 'check-circle' : 'clock'} size={16} color={color} />
        <Text style={[styles.text, { color }]}>{t('borrows.relay_avail_open_only')}</Text>
      </Touch>
      <SearchField
        value={search}
        onChangeText={setSearch}
        placeholder={t('borrows.relay_avail_search')}
        accessibilityLabel={t('borrows.relay_avail_search_label')}
        clearLabel={t('borrows.relay_avail_clear')}
        style={styles.search}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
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
  on: { borderColor: Colors.greenBorder, backgroundColor: Colors.greenCard },
  text: { fontFamily: Typography.sansMedium, fontSize: 13 },
  // On the narrowest phones it takes a line of its own.
  search: { flexGrow: 1, flexBasis: 170 },
}));
