import { useEffect, useRef } from 'react';
import { type TextInput, View } from 'react-native';

import { apiErrorMessage } from '../../../api/errors';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { NotificationBell } from '../../../components/pages/NotificationBell';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { SearchField } from '../../../components/inputs/SearchField';
import { IconTouchable } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import type { Search } from './useSearch';

interface Props extends Search {
  loadError: unknown;
  onCloseError: () => void;
}

/** Time for the field to be there. */
const BEFORE_FOCUS = 100;

export function TabHeader({ searchOpen, toggleSearch, loadError, onCloseError, ...search }: Props) {
  const { t } = useLanguage();
  return (
    <View>
      <ScreenHeader
        title={t('borrows.title')}
        right={
          <View style={styles.controls}>
            <IconTouchable
              name={searchOpen ? 'x' : 'search'}
              size={22}
              color={searchOpen ? Colors.gold : Colors.textMuted}
              accessibilityLabel={
                searchOpen ? 'Fermer la recherche' : 'Rechercher dans mes livres'
              }
              onPress={toggleSearch}
            />
            <NotificationBell />
          </View>
        }
      />
      {searchOpen && <SearchBar {...search} />}
      {!!loadError && (
        <InfoBanner
          variant="danger"
          message={`Impossible de charger vos emprunts. ${apiErrorMessage(loadError)}`}
          onClose={onCloseError}
          style={styles.below}
        />
      )}
    </View>
  );
}

function SearchBar({ searchText, setSearchText }: Pick<Search, 'searchText' | 'setSearchText'>) {
  const field = useRef<TextInput>(null);
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), BEFORE_FOCUS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <SearchField
      ref={field}
      value={searchText}
      onChangeText={setSearchText}
      placeholder="Rechercher un livre, un auteur, un membre…"
      style={styles.below}
    />
  );
}

const styles = themedStyles(() => ({
  controls: { flexDirection: 'row' },
  below: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
}));
