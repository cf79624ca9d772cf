import { CommonActions, type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { parseJson } from '../../../api/client/parseJson';
import { places, type MapBook } from '../../../api/places';
import type { MainStackParams } from '../../../app/navigation/params';
import { hideHomes } from '../../../components/map/homes';
import {
  groupKey,
  type BookGroupMessage,
  type Layers,
  type NavMessage,
  type PageMessage,
} from '../../../components/map/mapMessages';
import { BackButton } from '../../../components/pages/BackButton';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr } from '../../../platform/a11y';
import { useHeightAboveKeyboard } from '../../../platform/input/heightAboveKeyboard';
import { Spinner } from '../../../platform/views/Spinner';
import { WebPage } from '../../../platform/views/WebPage';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, adaptiveShadow } from '../../../theme/tokens';
import { devicePosition } from '../../../utils/devicePosition';
import { BookGroupSheet, type BookGroup } from './BookGroupSheet';
import { MapButtons } from './MapButtons';
import { MapLegend } from './MapLegend';
import { MapSearch } from './MapSearch';
import { useMapPage } from './useMapPage';

/** The tab bar lies over the lower edge of the map. It is away while the keyboard is open. */
const TAB_BAR_HEIGHT = 70;

interface Props {
  /** Inside the Catalogue tab, whose tab bar and round button lie over the lower edge. */
  embedded?: boolean;
}

export function MapScreen({ embedded = false }: Props) {
  const { params } = useRoute<RouteProp<MainStackParams, 'Map'>>();
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { top, bottom } = useSafeAreaInsets();
  const map = useRecord(['map'], readMap, { freshFor: 0, shows: ['books', 'copies'] });
  const office = useRecord(['organization'], places.organization, { freshFor: 0 });
  const [search, setSearch] = useState('');
  const [layers, setLayers] = useState<Layers>({ books: true, relays: true, members: true });
  const [group, setGroup] = useState<BookGroup | null>(null);
  const data = map.data && hideHomes(map.data, office.data);
  const focus = embedded ? undefined : params;
  const { view, html, send, zoom, onReady } = useMapPage({
    data,
    office: office.data,
    focus,
    search,
    layers,
  });

  // Show the map when its data have come or failed; later reloads do not hide it.
  const [isAwaited, setAwaited] = useState(true);
  if (isAwaited && !map.isLoading) setAwaited(false);

  const openBook = (bookUuid: string, copyUuid?: string | null) =>
    navigation.navigate('BookDetail', { bookUuid, ...(copyUuid && { copyUuid }) });

  const openFromPopup = ({ type, id = '', copyId }: NavMessage) => {
    switch (type) {
      case 'book':
        return openBook(id, copyId);
      case 'member':
        return navigation.navigate('UserProfile', { userUuid: id });
      case 'relay':
        return navigation.navigate('RelayMembers', { relayUuid: id });
      case 'depot': {
        const depotName = data?.depots.find((depot) => String(depot.id) === id)?.name;
        return navigation.navigate('DepotBooks', { depotId: id, ...(depotName && { depotName }) });
      }
      case 'tezi': {
        // `merge` keeps the parameters of an earlier link: its search and genre must not apply again.
        const before = { initialSearch: undefined, genre: undefined, focusSearch: undefined };
        const office = { ...before, filter: 'org', subTab: 'list' };
        return navigation.dispatch(CommonActions.navigate('Catalogue', office, { merge: true }));
      }
    }
  };

  const openGroup = ({ key, location }: BookGroupMessage) => {
    const here = data?.books.filter((place) => groupKey(place) === key) ?? [];
    const place = here.find(({ location_name }) => location_name === location) ?? here[0];
    if (place) setGroup({ location: location || place.location_name || '', books: place.books });
  };

  const receive = (text: string) => {
    const message = parseJson(text) as PageMessage | null | undefined;
    switch (message?.a) {
      case 'ready':
        onReady();
        map.retry();
        office.retry();
        break;
      case 'nav':
        openFromPopup(message);
        break;
      case 'book_group':
        openGroup(message);
        break;
      case 'maplib_missing':
        showToast("Leaflet n'a pas pu s'initialiser. Carte indisponible.", 'error');
    }
  };

  const locate = async () => {
    const position = await devicePosition();
    if (position) send({ type: 'locate', ...position });
  };

  const Frame = embedded ? View : SafeAreaView;
  const isTyping = useHeightAboveKeyboard() !== null;
  const coveredBelow = embedded && !isTyping ? TAB_BAR_HEIGHT + bottom : 0;
  // The safe area's padding does not move the controls, which have absolute positions.
  const controlsTop = embedded ? 0 : top;
  const legendBottom = embedded
    ? TAB_BAR_HEIGHT + bottom + Spacing.sm
    : Math.max(28, bottom + Spacing.sm);
  const locateBottom = embedded ? 98 + bottom + 56 + 8 : 110;
  return (
    <Frame style={styles.frame}>
      <View style={[layout.fill, { marginBottom: coveredBelow }]}>
        {html === null ? (
          <Waiting text="Préparation de la carte…" />
        ) : (
          <WebPage ref={view} html={html} onMessage={receive} />
        )}
      </View>
      {isAwaited ? (
        <View style={styles.cover}>
          <Waiting text="Chargement de la carte…" />
          {!embedded && (
            <View style={[styles.overCover, { top: controlsTop }]}>
              <Heading />
            </View>
          )}
        </View>
      ) : (
        <>
          <MapButtons
            locateBottom={locateBottom}
            zoomBottom={embedded ? locateBottom + 54 + 12 : 175}
            onLocate={locate}
            onZoom={zoom}
          />
          <MapLegend bottom={legendBottom} />
          <MapSearch
            places={data}
            search={search}
            onSearch={setSearch}
            layers={layers}
            onLayers={setLayers}
            onChoose={({ lat, lng, ...popup }) =>
              send({ type: 'focus', lat: Number(lat), lng: Number(lng), popup })
            }
            style={{ top: controlsTop, bottom: coveredBelow }}
          >
            {!embedded && <Heading />}
          </MapSearch>
        </>
      )}
      <BookGroupSheet
        group={group}
        onClose={() => setGroup(null)}
        onOpenBook={({ uuid, copy_uuid }: MapBook) => openBook(uuid, copy_uuid)}
      />
    </Frame>
  );
}

async function readMap() {
  const { data, ...answer } = await places.map();
  const { books: groups = [], depots = [], members = [] } = data ?? {};
  const books = groups.map((group) => ({ ...group, books: group.books ?? [] }));
  return { ...answer, data: data && { books, depots, members } };
}

function Heading() {
  const navigation = useNavigation();
  const { t } = useLanguage();
  return (
    <View style={styles.heading}>
      {navigation.canGoBack() && (
        <BackButton onPress={() => navigation.goBack()} style={styles.back} />
      )}
      <Text {...a11yHdr()} style={[texts.title, styles.title]}>
        {t('map.title')}
      </Text>
    </View>
  );
}

function Waiting({ text }: { text: string }) {
  return (
    <View style={styles.waiting}>
      <Spinner size="large" />
      <Text accessibilityRole="alert" style={texts.muted}>
        {text}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  frame: { flex: 1, backgroundColor: Colors.bg },
  cover: { position: 'absolute', inset: 0, backgroundColor: Colors.bg },
  overCover: { position: 'absolute', left: 0, padding: Spacing.md },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    marginBottom: Spacing.sm,
  },
  back: {
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
    ...adaptiveShadow().card,
  },
  title: {
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: Radius.full,
    overflow: 'hidden',
    backgroundColor: Colors.bgCard,
  },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Spacing.md },
}));
