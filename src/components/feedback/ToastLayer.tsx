import { useContext, useEffect, useId, useSyncExternalStore } from 'react';
import { Platform, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { ToastContext, type ToastList } from '../../feedback/toastList';
import { themedStyles } from '../../theme/themedStyles';
import { PHONE_WIDTH, Spacing } from '../../theme/tokens';
import { ToastBubble } from './ToastBubble';

interface Props {
  /** For the app's own layer, below open Modals. */
  beneath?: boolean;
}

/**
 * An open Modal hides the toasts outside it. A ToastLayer inside the Modal shows them while it is
 * open.
 */
export function ToastLayer({ beneath = false }: Props) {
  const list = useContext(ToastContext);
  return list && <Layer list={list} beneath={beneath} />;
}

function Layer({ list, beneath }: { list: ToastList; beneath: boolean }) {
  const id = useId();
  const { toasts, layers, reduceMotion, codes } = useSyncExternalStore(
    list.subscribe,
    list.read,
    list.read,
  );
  const { top = 0, bottom = 0 } = useContext(SafeAreaInsetsContext) ?? {};

  useEffect(() => list.addLayer(id, beneath), [list, id, beneath]);

  if (toasts.length === 0 || layers.at(-1) !== id) return null;
  // At the bottom while a QR code is shown: a toast must not cover it.
  const place = codes > 0 ? { bottom: bottom + 10 } : { top: top + 10 };
  return (
    <View style={[styles.layer, place]}>
      {toasts.map((toast) => (
        <ToastBubble key={toast.id} toast={toast} reduceMotion={reduceMotion} />
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  layer: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 9999,
    elevation: 9999,
    alignItems: 'center',
    gap: Spacing.sm,
    pointerEvents: 'none',
    ...(Platform.OS === 'web' && { maxWidth: PHONE_WIDTH, marginHorizontal: 'auto' }),
  },
}));
