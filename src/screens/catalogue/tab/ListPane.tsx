import { useState } from 'react';
import { View } from 'react-native';

import type { BookStats } from '../../../api/books';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import type { Translate } from '../../../i18n/createTranslate';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { KeyFigures } from './KeyFigures';
import { ListNotices } from './ListNotices';
import { SearchBox } from './SearchBox';
import { ALL } from './data/controls';
import type { useCatalogueList } from './data/useCatalogueList';
import type { Controls } from './data/useControls';
import type { OutsideSearch } from './data/useOutsideSearch';
import type { useWishes } from './data/useWishes';
import { FilterRow, type ViewMode } from './filters/FilterRow';
import { GenreBanner } from './filters/GenreBanner';
import { BookResults } from './list/BookResults';
import { NothingFound } from './list/NothingFound';
import { OutsideResults } from './outside/OutsideResults';

interface Props {
  controls: Controls;
  list: ReturnType<typeof useCatalogueList>;
  outside: OutsideSearch;
  wishes: ReturnType<typeof useWishes>;
  totals: Partial<BookStats>;
  viewMode: ViewMode;
  setViewMode: (mode: ViewMode) => void;
  focusRequest: object | null;
  onType: (text: string) => void;
  refresh: () => Promise<unknown>;
  isAdmin: boolean;
  mayFilterCopies: boolean;
  t: Translate;
}

/** The catalogue's first view: what to look for above, the books below. */
export function ListPane(props: Props) {
  const { controls, list, outside, wishes, isAdmin, t } = props;
  const { text, filters, isPanelShown } = controls;
  const navigation = useAppNavigation();
  const [isRefreshing, setRefreshing] = useState(false);
  const refresh = () => {
    setRefreshing(true);
    void props.refresh().finally(() => setRefreshing(false));
  };

  const searched = text.trim();
  const isAnswered = searched === filters.query.trim();
  const count = list.books.length;
  const isLoading = list.isLoading || (count === 0 && !isAnswered);
  const result = list.hasMore ? `${count}+ chargés` : `${count} ${t('catalogue.results_count')}`;
  const isFiltered =
    filters.genre !== ALL ||
    filters.sort !== 'recent' ||
    filters.multiCopy ||
    filters.language !== ALL;

  return (
    <View style={styles.pane}>
      <View style={styles.head}>
        <KeyFigures
          totals={props.totals}
          isPanelShown={isPanelShown}
          onTogglePanel={() => controls.setPanelShown(!isPanelShown)}
          t={t}
        />
        {isPanelShown && (
          <View style={styles.panel}>
            <SearchBox
              text={text}
              onChange={props.onType}
              focusRequest={props.focusRequest}
              t={t}
            />
            <ListNotices secondsLeft={list.secondsLeft} offline={list.offline} t={t} />
            <FilterRow
              filters={filters}
              choose={controls.choose}
              chooseGenre={controls.chooseGenre}
              viewMode={props.viewMode}
              setViewMode={props.setViewMode}
              mayFilterCopies={props.mayFilterCopies}
              result={isLoading || list.failure ? '' : result}
              t={t}
            />
          </View>
        )}
      </View>
      {controls.isGenreGiven && (
        <GenreBanner genre={filters.genre} onClose={() => controls.chooseGenre(ALL)} t={t} />
      )}
      <BookResults
        list={list}
        isLoading={isLoading}
        viewMode={props.viewMode}
        isReview={controls.isReview}
        isAdmin={isAdmin}
        wished={wishes.wished}
        onToggleWish={wishes.toggle}
        isRefreshing={isRefreshing}
        onRefresh={refresh}
        t={t}
      >
        <NothingFound
          text={searched}
          failure={list.failure}
          isFiltered={isFiltered}
          isBusy={outside.isSearching}
          onClearFilters={controls.clearFilters}
          isRefreshing={isRefreshing}
          onRefresh={refresh}
          t={t}
        >
          <OutsideResults
            search={outside}
            onOpenSalons={() => navigation.navigate('Community')}
          />
        </NothingFound>
      </BookResults>
    </View>
  );
}

const styles = themedStyles(() => ({
  pane: { flex: 1 },
  head: { paddingHorizontal: Spacing.md },
  panel: { gap: Spacing.sm },
}));
