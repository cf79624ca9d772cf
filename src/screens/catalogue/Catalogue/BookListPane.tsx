import { useEffect, useRef, useState } from 'react';
import { Text, type TextInput, View } from 'react-native';

import type { BookStats } from '../../../api/books';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { SearchField } from '../../../components/inputs/SearchField';
import type { Translate } from '../../../i18n/createTranslate';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { BookResults } from './BookResults';
import { KeyFigures } from './CatalogueHeader';
import { genreIcon, genreLabel } from './filterOptions';
import { FilterRow, type ViewMode } from './FilterRow';
import { NothingFound } from './NothingFound';
import { OutsideResults } from './OutsideResults';
import { ALL } from './useCatalogueControls';
import type { Controls } from './useCatalogueControls';
import type { useCatalogueList } from './useCatalogueList';
import type { OutsideSearch } from './useOutsideSearch';
import type { useWishes } from './useWishes';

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

interface ListNoticesProps {
  /** Until the service is asked again, after it wanted to be left alone. */
  secondsLeft: number;
  /** Set while the books come from the phone. */
  offline: { stale: boolean } | null;
  t: Translate;
}

function ListNotices({ secondsLeft, offline, t }: ListNoticesProps) {
  return (
    <>
      {secondsLeft > 0 && (
        <View style={styles.notice}>
          <Icon name="clock" size={14} color={Colors.warning} />
          <Text style={[styles.text, { color: Colors.warning }]}>
            {t('catalogue.retry_in')} {secondsLeft}s…
          </Text>
        </View>
      )}
      {offline && (
        <View accessibilityRole="alert" style={[styles.notice, styles.offline]}>
          <Icon
            name="alert-triangle"
            size={16}
            color={offline.stale ? Colors.danger : Colors.warning}
          />
          <Text style={[styles.text, offline.stale && { color: Colors.danger }]}>
            {t(offline.stale ? 'catalogue.offline_cache_stale' : 'catalogue.offline_cache_fresh')}
          </Text>
        </View>
      )}
    </>
  );
}

const BEFORE_FOCUS = 250;

interface SearchBoxProps {
  text: string;
  onChange: (text: string) => void;
  /** Each new value that is not null opens the keyboard. */
  focusRequest: object | null;
  t: Translate;
}

function SearchBox({ text, onChange, focusRequest, t }: SearchBoxProps) {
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

interface GenreBannerProps {
  genre: string;
  onClose: () => void;
  t: Translate;
}

/** Tells a member whom another page has sent here why only one genre shows. */
function GenreBanner({ genre, onClose, t }: GenreBannerProps) {
  const label = genreLabel(t, genre);
  return (
    <View style={styles.banner}>
      <View
        accessible
        accessibilityRole="summary"
        accessibilityLabel={`Catalogue filtré par le genre ${label}. Tapez sur la croix pour retirer le filtre.`}
        style={styles.bannerNotice}
      >
        <Icon name={genreIcon(genre)} size={16} color={Colors.gold} />
        <Text style={styles.bannerText}>Filtré par : {label}</Text>
      </View>
      <IconTouchable
        name="x"
        size={18}
        accessibilityLabel={`Retirer le filtre genre ${label}`}
        onPress={onClose}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  pane: { flex: 1 },
  head: { paddingHorizontal: Spacing.md },
  panel: { gap: Spacing.sm },
  notice: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  offline: {
    padding: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.warningBorder,
    borderRadius: Radius.sm,
    backgroundColor: Colors.warningBg,
  },
  text: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
  },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: Spacing.sm,
    marginHorizontal: Spacing.md,
    paddingLeft: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  bannerNotice: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  bannerText: { flex: 1, color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 13 },
}));
