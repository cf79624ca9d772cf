import { CommonActions, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import type { Position } from '../../api/places';
import { parseJson } from '../../api/transport';
import type { MainStackParams } from '../../app/navigation/params';
import { useAppNavigation } from '../../app/navigation/useAppNavigation';
import { Icon, IconTouchable } from '../../components/icons/Icon';
import { buildPickerHtml } from '../../components/map/buildPickerHtml';
import type { PageMessage } from '../../components/map/mapMessages';
import { WebPage } from '../../platform/WebPage';
import { themedStyles } from '../../theme/themedStyles';
import { useTheme } from '../../theme/ThemeProvider';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { a11yBtn, a11yHdr, minHitSlop } from '../../utils/a11y';

/** Lets a member put a pin on a map, and hands its position to the screen that asked. */
export function LocationPickerScreen() {
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<MainStackParams, 'LocationPicker'>>();
  const { initialLat, initialLng, onPick, returnScreen, returnParams } = params ?? {};
  const html = usePickerPage(initialLat, initialLng);
  const [point, setPoint] = useState(() => startingPoint(initialLat, initialLng));

  const receive = (text: string) => {
    const message = parseJson(text) as PageMessage | null | undefined;
    if (message?.a === 'picked') setPoint({ lat: message.lat, lng: message.lng });
  };
  const confirm = () => {
    // Not twice, while the screen is leaving.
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
    <SafeAreaView style={styles.frame}>
      <View style={styles.header}>
        <IconTouchable
          name="x"
          accessibilityLabel="Annuler"
          hitSlop={minHitSlop}
          onPress={() => navigation.goBack()}
        />
        <Text {...a11yHdr()} style={styles.title}>
          Choisir une position
        </Text>
        <View style={styles.side} />
      </View>
      <Text style={styles.hint}>
        {"Glissez le repère ou touchez la carte à l'endroit exact."}
      </Text>
      <View style={styles.map}>
        {html === null ? (
          <ActivityIndicator size="large" color={Colors.gold} style={styles.spinner} />
        ) : (
          <WebPage html={html} onMessage={receive} />
        )}
      </View>
      <View style={styles.footer}>
        <Text style={styles.point}>
          {point && `${point.lat.toFixed(5)}, ${point.lng.toFixed(5)}`}
        </Text>
        <Pressable
          {...a11yBtn('Confirmer cette position', { disabled: !point })}
          disabled={!point}
          hitSlop={minHitSlop}
          onPress={confirm}
          style={({ pressed }) => [
            styles.confirm,
            pressed && styles.pressed,
            !point && styles.disabled,
          ]}
        >
          <Icon name="check" size={18} color={Colors.textInverse} />
          <Text style={styles.confirmText}>Confirmer cette position</Text>
        </Pressable>
      </View>
    </SafeAreaView>
  );
}

/** Both numbers or nothing: what a link or a form brings may be texts or half a position. */
function startingPoint(lat: unknown, lng: unknown): Position | null {
  const isComplete = Number.isFinite(lat) && Number.isFinite(lng);
  return isComplete ? { lat: lat as number, lng: lng as number } : null;
}

function usePickerPage(initialLat: unknown, initialLng: unknown): string | null {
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
  frame: { flex: 1, backgroundColor: Colors.bg },
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: Spacing.sm },
  side: { width: 44 },
  title: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 20,
    textAlign: 'center',
  },
  hint: {
    paddingHorizontal: Spacing.md,
    paddingBottom: 12,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
  map: { flex: 1, borderTopWidth: 1, borderBottomWidth: 1, borderColor: Colors.border },
  spinner: { flex: 1 },
  footer: { gap: Spacing.sm, padding: Spacing.md },
  // Its line is there from the start: the map would move under the finger that picks a point.
  point: {
    minHeight: 18,
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 13,
    textAlign: 'center',
  },
  confirm: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    minHeight: 50,
    borderRadius: Radius.md,
    backgroundColor: Colors.gold,
  },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.5 },
  confirmText: { color: Colors.textInverse, fontFamily: Typography.sansBold, fontSize: 15 },
}));
