import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import { parseJson } from '../../../api/client/parseJson';
import { countOf, type SuiviCoverage } from '../../../api/followUp';
import { buildCoverageMapHtml } from '../../../components/map/buildCoverageMapHtml';
import type { PageMessage } from '../../../components/map/mapMessages';
import type { CoveragePayload } from '../../../components/map/page/coveragePage';
import { scriptValue } from '../../../components/map/pageText';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yImg } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import { WebPage, type WebPageHandle } from '../../../platform/views/WebPage';
import { themedStyles } from '../../../theme/themedStyles';
import { useTheme } from '../../../theme/ThemeProvider';
import { Colors } from '../../../theme/tokens';
import { CoverageLegend } from './CoverageLegend';

interface Props {
  coverage: SuiviCoverage;
  showRelays?: boolean;
  showProposals?: boolean;
}

/** Zones without a relay belong to the proposals, covered ones to the relays. */
function payloadOf(
  { map, coverRadiusKm }: SuiviCoverage,
  showRelays: boolean,
  showProposals: boolean,
) {
  const { relays = [], zones = [] } = map ?? {};
  const isMissing = (kind?: string) => kind === 'proposal' || kind === 'watch';
  return {
    relays: showRelays ? relays : [],
    zones: zones.filter(({ kind }) => (isMissing(kind) ? showProposals : showRelays)),
    radiusKm: countOf(coverRadiusKm) || 3,
  } satisfies CoveragePayload;
}

export function CoverageMap({ coverage, showRelays = true, showProposals = true }: Props) {
  const { t } = useLanguage();
  const { colors } = useTheme();
  const page = useRef<WebPageHandle>(null);
  const [html, setHtml] = useState<string | null>(null);
  // Counts the page's starts. It reloads with other colours or another language, and has to be drawn on
  // again.
  const [starts, setStarts] = useState(0);
  const [error, setError] = useState('');
  const payload = payloadOf(coverage, showRelays, showProposals);
  const drawing = `window.__covDraw(${scriptValue(payload)}); true;`;

  useEffect(() => {
    let isOpen = true;
    void buildCoverageMapHtml(colors, t).then((text) => {
      if (isOpen) setHtml(text);
    });
    return () => {
      isOpen = false;
    };
  }, [colors, t]);

  const legendHeight = useRef(0);
  useEffect(() => {
    if (starts === 0) return;
    page.current?.injectJavaScript(`window.__covBelow = ${legendHeight.current}; ${drawing}`);
  }, [starts, drawing]);

  const receive = (text: string) => {
    const message = parseJson(text) as PageMessage | null | undefined;
    if (message?.a === 'ready') setStarts((count) => count + 1);
    else if (message?.a === 'js_error') setError(message.m || message.a);
    else if (message?.a === 'leaflet_missing') setError(message.a);
  };
  return (
    <View style={styles.map}>
      <View {...a11yImg(t('suivi.covMapA11y'))} style={styles.map}>
        {html !== null && <WebPage ref={page} html={html} onMessage={receive} />}
      </View>
      {starts === 0 && (
        <View style={styles.cover}>
          <Spinner size="large" />
        </View>
      )}
      <CoverageLegend
        {...payload}
        error={error}
        onLayout={({ nativeEvent }) => {
          legendHeight.current = nativeEvent.layout.height;
        }}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  map: { flex: 1, backgroundColor: Colors.bg },
  cover: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.bg,
    pointerEvents: 'none',
  },
}));
