import { useEffect, useState } from 'react';
import { View } from 'react-native';

import type { JourneyEvent } from '../../../api/books';
import { parseJson } from '../../../api/client/parseJson';
import { buildJourneyMapHtml } from '../../../components/map/buildJourneyMapHtml';
import type { PageMessage } from '../../../components/map/mapMessages';
import { a11yImg } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import { WebPage } from '../../../platform/views/WebPage';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { useTheme } from '../../../theme/ThemeProvider';
import { Colors, Radius } from '../../../theme/tokens';

interface Props {
  events: JourneyEvent[];
  onMissing: () => void;
}

export function JourneyMap({ events, onMissing }: Props) {
  const html = useMapHtml(events);
  const receive = (text: string) => {
    const message = parseJson(text) as PageMessage | null | undefined;
    if (message?.a === 'maplib_missing') onMissing();
  };
  return (
    <View
      {...a11yImg(`Carte montrant le parcours du livre avec ${events.length} étapes`)}
      style={styles.frame}
    >
      {html === null ? (
        <Spinner size="large" style={layout.fill} />
      ) : (
        <WebPage html={html} onMessage={receive} />
      )}
    </View>
  );
}

function useMapHtml(events: JourneyEvent[]): string | null {
  const { colors, isDark } = useTheme();
  const [html, setHtml] = useState<string | null>(null);
  useEffect(() => {
    let isOpen = true;
    void buildJourneyMapHtml(colors, events, isDark).then((text) => {
      if (isOpen) setHtml(text);
    });
    return () => {
      isOpen = false;
    };
  }, [colors, events, isDark]);
  return html;
}

const styles = themedStyles(() => ({
  frame: {
    height: 320,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.lg,
    overflow: 'hidden',
    backgroundColor: Colors.bgCard,
  },
}));
