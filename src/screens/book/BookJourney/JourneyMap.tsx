import { ActivityIndicator, View } from 'react-native';

import type { JourneyEvent } from '../../../api/books';
import { parseJson } from '../../../api/transport';
import type { PageMessage } from '../../../components/map/mapMessages';
import { a11yImg } from '../../../utils/a11y';
import { WebPage } from '../../../platform/WebPage';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { useJourneyPage } from './useJourneyPage';

interface Props {
  events: JourneyEvent[];
  onMissing: () => void;
}

export function JourneyMap({ events, onMissing }: Props) {
  const html = useJourneyPage(events);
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
        <ActivityIndicator size="large" color={Colors.gold} style={styles.waiting} />
      ) : (
        <WebPage html={html} onMessage={receive} />
      )}
    </View>
  );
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
  waiting: { flex: 1 },
}));
