/*
 * Builds the HTML of the map page and keeps that page informed through JSON messages. Each effect
 * sends one kind of content when it changes, and all of them run again when the page reports
 * ready, because they depend on the count of starts. Until the first start nothing is sent.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { MapData, Organization } from '../../../api/places';
import { buildMapHtml } from '../../../components/map/buildMapHtml';
import { LOGO_PNG_BASE64 } from '../../../components/map/generated/LOGO_PNG_BASE64';
import type { Layers, ScreenMessage } from '../../../components/map/mapMessages';
import { useTypingPause } from '../../../hooks/useTypingPause';
import type { WebPageHandle } from '../../../platform/views/WebPage';
import { useTheme } from '../../../theme/ThemeProvider';

interface FocusParams {
  focusLat?: number | string;
  focusLng?: number | string;
  focusLabel?: string;
  focusSub?: string;
}

interface Contents {
  data?: Required<MapData>;
  office?: Organization;
  focus?: FocusParams;
  search: string;
  layers: Layers;
}

/**
 * Takes numbers and strings alike: "47.5" gives 47.5, while a missing value gives NaN, which the
 * focus effect tests for.
 */
const decimal = (value: unknown) => parseFloat(String(value));

/**
 * The map is a web page of its own, and is told by messages what to show. Phones may unload and restart
 * that page: it is then told everything again.
 */
export function useMapPage({ data, office, focus = {}, search, layers }: Contents) {
  const { colors } = useTheme();
  const view = useRef<WebPageHandle>(null);
  const [html, setHtml] = useState<string | null>(null);
  const [starts, setStarts] = useState(0);
  // Taken apart into plain values because the default object is new at each render and would set
  // off the effect each time.
  const { focusLat, focusLng, focusLabel = null, focusSub = null } = focus;

  useEffect(() => {
    // If the colours change while a page is being built, the late result for the old ones is
    // dropped.
    let isOpen = true;
    void buildMapHtml(colors, LOGO_PNG_BASE64).then((text) => {
      if (isOpen) setHtml(text);
    });
    return () => {
      isOpen = false;
    };
  }, [colors]);

  const send = (message: ScreenMessage) => {
    // A message sent too early is lost. The effects make up for that on the first start, but a
    // direct call to send is not repeated.
    if (starts > 0) view.current?.postMessage(JSON.stringify(message));
  };
  const tell = useEffectEvent(send);
  const tellFilter = useEffectEvent(() => send({ type: 'filter', q: search.trim(), L: layers }));

  const typed = useTypingPause(search);
  // Layers take effect at once, the text after a pause in typing. The message reads the current
  // search, so a layer change also carries text typed meanwhile.
  useEffect(() => tellFilter(), [starts, layers, typed]);

  useEffect(() => {
    if (data) tell({ type: 'data', payload: data });
  }, [starts, data]);

  useEffect(() => {
    const { latitude, longitude, name, address, books_count } = office ?? {};
    if (!latitude || !longitude) return;
    const at = { lat: decimal(latitude), lng: decimal(longitude) };
    // A count that is missing or not a number becomes 0.
    tell({ type: 'tezi', ...at, name, address, books_count: Number(books_count) || 0 });
  }, [starts, office]);

  useEffect(() => {
    const at = { lat: decimal(focusLat), lng: decimal(focusLng) };
    if (!Number.isFinite(at.lat) || !Number.isFinite(at.lng)) return;
    tell({ type: 'focus', ...at, popup: { kind: 'event', name: focusLabel, sub: focusSub } });
  }, [starts, focusLat, focusLng, focusLabel, focusSub]);

  return {
    view,
    html,
    send,
    zoom: (direction: 'in' | 'out') => {
      const name = direction === 'in' ? 'zoomIn' : 'zoomOut';
      // The page may not have defined the function yet, hence the check. The closing "true" gives
      // the injected script a plain result.
      view.current?.injectJavaScript(`window.${name} && window.${name}(); true;`);
    },
    onReady: () => setStarts((count) => count + 1),
  };
}
