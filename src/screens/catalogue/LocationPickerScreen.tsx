import { CommonActions, type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';

import { parseJson } from '../../api/client/parseJson';
import type { Position } from '../../api/places';
import type { MainStackParams } from '../../app/navigation/params';
import { Button } from '../../components/buttons/Button';
import { IconTouchable } from '../../components/icons/Icon';
import { buildPickerHtml } from '../../components/map/buildPickerHtml';
import type { PageMessage } from '../../components/map/mapMessages';
import { Page } from '../../components/pages/Page';
import { a11yHdr, minHitSlop } from '../../platform/a11y';
import { Spinner } from '../../platform/views/Spinner';
import { WebPage } from '../../platform/views/WebPage';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { useTheme } from '../../theme/ThemeProvider';
import { Spacing } from '../../theme/tokens';

/** The picked position goes to `onPick`, or into the parameters of the page `returnScreen`. */
export function LocationPickerScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<MainStackParams, 'LocationPicker'>>();
  const { initialLat, initialLng, onPick, returnScreen, returnParams } = params ?? {};
  const html = usePickerHtml(initialLat, initialLng);
  const [point, setPoint] = useState(() => startingPoint(initialLat, initialLng));

  const receive = (text: string) => {
    const message = parseJson(text) as PageMessage | null | undefined;
    if (message?.a === 'picked') setPoint({ lat: message.lat, lng: message.lng });
  };
  const confirm = () => {
    // A second tap, while the page is closing, would close the one beneath it too.
    if (!point || !navigation.isFocused()) return;
    if (typeof onPick !== 'function' && returnScreen && navigation.canGoBack()) {
      const picked = { ...returnParams, pickedLat: point.lat, pickedLng: point.lng };
      navigation.dispatch(CommonActions.navigate(returnScreen, picked, { merge: true }));
      return;
    }
    if (typeof onPick === 'function') onPick(point.lat, point.lng);
    navigation.goBack();
  };

  return (
    <Page
      footer={
        <>
          <Text style={[texts.small, styles.point]}>
            {point && `${point.lat.toFixed(5)}, ${point.lng.toFixed(5)}`}
          </Text>
          <Button
            icon="check"
            label="Confirmer cette position"
            disabled={!point}
            onPress={confirm}
          />
        </>
      }
    >
      <View style={styles.header}>
        <IconTouchable
          name="x"
          accessibilityLabel="Annuler"
          hitSlop={minHitSlop}
          onPress={() => navigation.goBack()}
        />
        <Text {...a11yHdr()} style={[texts.title, styles.title]}>
          Choisir une position
        </Text>
        <View style={styles.side} />
      </View>
      <Text style={[texts.small, styles.hint]}>
        {"Glissez le repère ou touchez la carte à l'endroit exact."}
      </Text>
      <View style={layout.fill}>
        {html === null ? (
          <Spinner size="large" style={layout.fill} />
        ) : (
          <WebPage html={html} onMessage={receive} />
        )}
      </View>
    </Page>
  );
}

/** Links and forms may bring texts, or only one of the two numbers. */
function startingPoint(lat: unknown, lng: unknown): Position | null {
  const isComplete = Number.isFinite(lat) && Number.isFinite(lng);
  return isComplete ? { lat: lat as number, lng: lng as number } : null;
}

function usePickerHtml(initialLat: unknown, initialLng: unknown): string | null {
  const { colors } = useTheme();
  const [html, setHtml] = useState<string | null>(null);
  useEffect(() => {
    let isOpen = true;
    void buildPickerHtml(startingPoint(initialLat, initialLng), colors).then((text) => {
      if (isOpen) setHtml(text);
    });
    return () => {
      isOpen = false;
    };
  }, [initialLat, initialLng, colors]);
  return html;
}

const styles = themedStyles(() => ({
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: Spacing.sm },
  side: { width: 44 },
  title: { flex: 1, textAlign: 'center' },
  hint: { paddingHorizontal: Spacing.md, paddingBottom: 12, textAlign: 'center' },
  // As high before a point is picked: otherwise the map would move under the finger that picks it.
  point: { minHeight: 19, textAlign: 'center' },
}));
