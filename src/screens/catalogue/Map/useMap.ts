/*
 * Holds the state of the map screen and connects it with the map page. Data is loaded here and
 * handed to useMapPage, which passes it on to the page; messages from the page come back through
 * receive and lead to navigation, a book group or a toast. Search text, layers, suggestions and
 * the open group live here too, and what lies over the map closes when the screen loses focus.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard } from 'react-native';

import { type MapBook, type MapData, type Organization, places } from '../../../api/places';
import { parseJson } from '../../../api/transport';
import { groupKey } from '../../../components/map/mapMessages';
import type { BookGroupMessage, Layers, PageMessage } from '../../../components/map/mapMessages';
import { useToast } from '../../../feedback/ToastProvider';
import { devicePosition } from '../../../utils/devicePosition';
import type { BookGroup } from './BookGroupSheet';
import type { MapSuggestion } from './mapSuggestions';
import { type FocusParams, useMapPage } from './useMapPage';
import { useMapRoutes } from './useMapRoutes';

/** The map with what lies over it. `focus` is a position that another screen wants shown. */
export function useMap(focus?: FocusParams) {
  const isFocused = useIsFocused();
  const { showToast } = useToast();
  const { data, office, isFirstLoad, load, loadOffice } = useMapData();
  const { openBook, follow } = useMapRoutes(data.depots);
  const [search, setSearch] = useState('');
  const [layers, setLayers] = useState<Layers>({ books: true, relays: true, members: true });
  const [isSuggesting, setSuggesting] = useState(false);
  const [group, setGroup] = useState<BookGroup | null>(null);
  const { page, html, send, onReady } = useMapPage({ data, office, focus, search, layers });

  // Effect events see the latest load and loadOffice, which are new functions at each render. As
  // ordinary dependencies they would make the effects run every time.
  const onFocus = useEffectEvent(() => void load());
  const onOpen = useEffectEvent(() => void loadOffice());
  useEffect(() => onOpen(), []);
  // The places are fetched anew at each return to the screen, whereas the effect above asks for
  // the organization once, on mounting.
  useEffect(() => {
    if (isFocused) onFocus();
  }, [isFocused]);
  // Closed during render, not in an effect, so the sheet is gone without another frame. The
  // condition is false on the next pass, which ends the repetition.
  if (!isFocused && (group || isSuggesting)) {
    setGroup(null);
    setSuggesting(false);
  }

  const openGroup = ({ key, location }: BookGroupMessage) => {
    // Places within a few metres of each other share a key.
    const here = data.books.filter((place) => groupKey(place) === key);
    // Among places that share the key, the one with the tapped name wins, else the first. If none
    // is left, for instance after a reload, nothing opens.
    const place = here.find(({ location_name }) => location_name === location) ?? here[0];
    if (place) setGroup({ location: location || place.location_name || '', books: place.books });
  };

  const receive = (text: string) => {
    const message = parseJson(text) as PageMessage | null | undefined;
    // Text that yields no message, or one of another kind, matches no case and is ignored.
    switch (message?.a) {
      case 'ready':
        // Counting the start makes useMapPage repeat what it already has. The loads then bring
        // fresh data, and join requests that are still running.
        onReady();
        void load();
        void loadOffice();
        break;
      case 'nav':
        follow(message);
        break;
      case 'book_group':
        openGroup(message);
        break;
      case 'maplib_missing':
        showToast("Leaflet n'a pas pu s'initialiser. Carte indisponible.", 'error');
    }
  };

  const type = (text: string) => {
    setSearch(text);
    setSuggesting(true);
  };
  const closeSuggestions = () => {
    setSuggesting(false);
    Keyboard.dismiss();
  };
  // Splits the position from the rest, which is exactly what the popup needs. Number accepts
  // coordinates that arrive as strings.
  const choose = ({ lat, lng, ...popup }: MapSuggestion) => {
    closeSuggestions();
    send({ type: 'focus', lat: Number(lat), lng: Number(lng), popup });
  };
  const locate = async () => {
    const position = await devicePosition();
    if (position) send({ type: 'locate', ...position });
  };
  const zoom = (direction: 'in' | 'out') => {
    const name = direction === 'in' ? 'zoomIn' : 'zoomOut';
    page.current?.injectJavaScript(`window.${name} && window.${name}(); true;`);
  };

  return {
    page,
    html,
    receive,
    data,
    isFirstLoad,
    search,
    type,
    isSuggesting,
    openSuggestions: () => setSuggesting(true),
    closeSuggestions,
    choose,
    layers,
    toggleLayer: (layer: keyof Layers) => setLayers({ ...layers, [layer]: !layers[layer] }),
    locate,
    zoom,
    group,
    closeGroup: () => setGroup(null),
    // The sheet is closed first, so it is not left over the next screen.
    openBook({ uuid, copy_uuid }: MapBook) {
      setGroup(null);
      openBook(uuid, copy_uuid);
    },
  };
}

/** One request at a time: whoever asks meanwhile gets its answer. */
function useAlone(request: () => Promise<void>): () => Promise<void> {
  // Each use of the hook has its own slot, so places and organization do not wait for each other.
  const running = useRef<Promise<void>>(null);
  return () => {
    // If focus and "ready" both call load while a request is out, both get the same promise. The
    // slot is emptied on failure too, otherwise no later call would send anything.
    running.current ??= request().finally(() => {
      running.current = null;
    });
    return running.current;
  };
}

/** What the map shows. Where a request fails, what was there stays. */
function useMapData() {
  const [data, setData] = useState<Required<MapData>>({ books: [], depots: [], members: [] });
  const [isFirstLoad, setFirstLoad] = useState(true);
  const [office, setOffice] = useState<Organization | null>(null);

  const load = useAlone(async () => {
    const answer = await places.map().catch(() => null);
    if (answer?.success && answer.data) {
      const { books = [], depots = [], members = [] } = answer.data;
      setData({ books, depots, members });
    }
    // Also reached after a failure, so the first-load state cannot last for ever.
    setFirstLoad(false);
  });
  const loadOffice = useAlone(async () => {
    const answer = await places.organization().catch(() => null);
    if (answer?.success && answer.data) setOffice(answer.data);
  });
  return { data, office, isFirstLoad, load, loadOffice };
}
