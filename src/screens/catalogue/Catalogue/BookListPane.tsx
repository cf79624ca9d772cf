import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Text, View, type TextInput } from 'react-native';

import { isAdmin } from '../../../api/auth';
import { books, type BookStats } from '../../../api/books';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { useRecord } from '../../../hooks/useRecord';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/views/OneLineText';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { BookResults } from './BookResults';
import { genreIcon, genreLabel } from './filterOptions';
import { FilterRow, type ViewMode } from './FilterRow';
import { NothingFound } from './NothingFound';
import { SearchBox } from './SearchBox';
import {
  ALL,
  isNarrowed,
  useCatalogueControls,
  WHOLE_CATALOGUE,
  type CatalogueParams,
  type SearchRequest,
} from './useCatalogueControls';
import { useCatalogueList } from './useCatalogueList';

const FOCUS_DELAY_MS = 250;

interface Props {
  params: CatalogueParams;
  searchRequest: SearchRequest | null;
  /** The open keyboard leaves little room: the key figures make way for the books. */
  isCramped: boolean;
}

export function BookListPane({ params, searchRequest, isCramped }: Props) {
  const { user } = useAuth();
  const { t } = useLanguage();
  const [viewMode, setViewMode] = useState<ViewMode>('list');
  const [isRefreshing, setRefreshing] = useState(false);
  const controls = useCatalogueControls(params, searchRequest);
  const { text, filters, isPanelShown, chooseGenre } = controls;
  const shelf = params.filter === 'mine' || params.filter === 'org' ? params.filter : 'whole';
  const wishlistOnly = params.wishlistOnly === true;
  const list = useCatalogueList({ ...filters, shelf, wishlistOnly });
  const totals = useRecord(['books', 'totals'], books.stats, {
    shows: ['books', 'copies'],
    freshFor: 0,
  });

  const searchField = useRef<TextInput>(null);
  useEffect(() => {
    if (params.focusSearch !== true) return;
    const timer = setTimeout(() => searchField.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [params]);

  const navigation = useNavigation();
  const clearFilters = () => {
    controls.clearFilters();
    navigation.setParams(WHOLE_CATALOGUE);
  };
  const refresh = async () => {
    setRefreshing(true);
    await Promise.all([list.startOver(), totals.refresh()]);
    setRefreshing(false);
  };
  const count = list.books.length;
  const isAnswered = text.trim() === filters.query.trim();
  const isLoading = list.isLoading || (count === 0 && !isAnswered);
  const result = list.hasMore ? `${count}+ chargés` : `${count} ${t('catalogue.results_count')}`;

  return (
    <View style={layout.fill}>
      <View style={styles.head}>
        {!isCramped && (
          <KeyFigures
            totals={totals.data}
            isPanelShown={isPanelShown}
            onTogglePanel={() => controls.setPanelShown(!isPanelShown)}
          />
        )}
        {isPanelShown && (
          <View style={layout.stack}>
            <SearchBox
              text={text}
              onChange={controls.type}
              fieldRef={searchField}
              secondsLeft={list.secondsLeft}
              offline={list.offline}
            />
            <FilterRow
              filters={filters}
              choose={controls.choose}
              chooseGenre={chooseGenre}
              viewMode={viewMode}
              setViewMode={setViewMode}
              mayFilterCopies={isAdmin(user) || !!user?.is_relay_member}
              result={isLoading || list.failure ? '' : result}
            />
          </View>
        )}
      </View>
      {controls.isGenreFromLink && (
        <GenreBanner genre={filters.genre} onClose={() => chooseGenre(ALL)} />
      )}
      <BookResults
        list={list}
        isLoading={isLoading}
        viewMode={viewMode}
        isReview={params.mode === 'review'}
        isAdmin={isAdmin(user)}
        isRefreshing={isRefreshing}
        onRefresh={() => void refresh()}
      >
        <NothingFound
          text={text.trim()}
          failure={list.failure}
          isNotInCatalogue={list.isNotInCatalogue}
          isNarrowed={isNarrowed(filters) || shelf !== 'whole' || wishlistOnly}
          onClearFilters={clearFilters}
          isRefreshing={isRefreshing}
          onRefresh={() => void refresh()}
        />
      </BookResults>
    </View>
  );
}

interface KeyFiguresProps {
  totals?: Partial<BookStats>;
  isPanelShown: boolean;
  onTogglePanel: () => void;
}

function KeyFigures({ totals = {}, isPanelShown, onTogglePanel }: KeyFiguresProps) {
  const { t } = useLanguage();
  const { total, available, borrowed } = totals;
  if (total === undefined || total === null) return <View style={styles.figures} />;
  const label = (key: 'total' | 'available' | 'borrowed') =>
    t(`catalogue.kpi_${key}`).toLowerCase();
  return (
    <View style={styles.figures}>
      <Icon name="layers" size={14} color={Colors.textMuted} />
      <View style={layout.fill}>
        <OneLineText numberOfLines={2} style={[texts.fine, styles.figuresText]}>
          {total} {label('total')}
          {'  •  '}
          <Text style={{ color: Colors.success }}>
            {available ?? '—'} {label('available')}
          </Text>
          {'  •  '}
          <Text style={{ color: Colors.gold }}>
            {borrowed ?? '—'} {label('borrowed')}
          </Text>
        </OneLineText>
      </View>
      <IconTouchable
        name={isPanelShown ? 'chevron-up' : 'chevron-down'}
        size={20}
        accessibilityLabel={
          isPanelShown
            ? 'Masquer la recherche et les filtres'
            : 'Afficher la recherche et les filtres'
        }
        onPress={onTogglePanel}
      />
    </View>
  );
}

function GenreBanner({ genre, onClose }: { genre: string; onClose: () => void }) {
  const { t } = useLanguage();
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
        <Text style={[texts.small, texts.accent, layout.fill]}>Filtré par : {label}</Text>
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
  head: { paddingHorizontal: Spacing.md },
  figures: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  figuresText: { marginVertical: Spacing.xs, marginRight: Spacing.xs },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: Spacing.sm,
    marginHorizontal: Spacing.md,
    paddingLeft: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldCard,
  },
  bannerNotice: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
}));
