import { ScrollView, Text, View } from 'react-native';

import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Icon } from '../../../components/icons/Icon';
import { EmptyState } from '../../../components/pages/EmptyState';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr } from '../../../platform/a11y';
import { RefreshControl } from '../../../platform/views/RefreshControl';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { OutsideResults } from './OutsideResults';
import { useOutsideSearch } from './useOutsideSearch';

interface Props {
  text: string;
  failure: string | null;
  isNotInCatalogue: boolean;
  isNarrowed: boolean;
  onClearFilters: () => void;
  isRefreshing: boolean;
  onRefresh: () => void;
}

export function NothingFound({
  text,
  failure,
  isNotInCatalogue,
  isNarrowed,
  onClearFilters,
  isRefreshing,
  onRefresh,
}: Props) {
  const { t } = useLanguage();
  const explanation = () => {
    if (failure) {
      return (
        <EmptyState
          icon="wifi-off"
          title={t('catalogue.load_error')}
          subtitle={failure}
          action={onRefresh}
          actionLabel="Réessayer"
        />
      );
    }
    if (text !== '') {
      return (
        <NoSuchBook
          text={text}
          isNotInCatalogue={isNotInCatalogue}
          onClearFilters={onClearFilters}
        />
      );
    }
    return (
      <EmptyState
        icon="book-open"
        title={t('catalogue.empty_title')}
        subtitle={t('catalogue.empty_sub')}
        action={isNarrowed ? onClearFilters : undefined}
        actionLabel={t('catalogue.explore_all')}
      />
    );
  };
  return (
    <ScrollView
      contentContainerStyle={styles.page}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}
    >
      {explanation()}
    </ScrollView>
  );
}

function NoSuchBook({
  text,
  isNotInCatalogue,
  onClearFilters,
}: Pick<Props, 'text' | 'isNotInCatalogue' | 'onClearFilters'>) {
  const { t } = useLanguage();
  const outside = useOutsideSearch(text, isNotInCatalogue);
  return (
    <View style={styles.search}>
      <Icon name="search" size={48} color={Colors.textFaint} />
      <Text {...a11yHdr(2)} style={[texts.strong, texts.centred]}>
        {t('catalogue.no_result_title')} « {text} »
      </Text>
      <Text style={[texts.small, texts.centred]}>{t('catalogue.no_result_sub')}</Text>
      <OutsideResults text={text} {...outside} />
      <OutlineButton
        label={t('catalogue.clear_filters')}
        onPress={onClearFilters}
        disabled={outside.isSearching}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  page: { flexGrow: 1, padding: Spacing.md, paddingBottom: 100 },
  search: { alignItems: 'center', gap: Spacing.md, paddingTop: Spacing.md },
}));
