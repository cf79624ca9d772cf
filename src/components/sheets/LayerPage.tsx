import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, PHONE_WIDTH, Spacing } from '../../theme/tokens';
import { FieldScrollView } from '../pages/FieldScrollView';
import { useLeaveLayer } from './Layer';

interface Props {
  header: ReactNode;
  footer: ReactNode;
  /** A new key scrolls back to the top. */
  bodyKey?: string;
  children: ReactNode;
}

/** Fills an opaque `Layer`. */
export function LayerPage({ header, footer, bodyKey, children }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const leave = useLeaveLayer();
  return (
    <View onAccessibilityEscape={leave} style={[styles.window, { paddingTop: top }]}>
      <View style={styles.page}>
        {header}
        <FieldScrollView key={bodyKey} contentContainerStyle={styles.body}>
          {children}
        </FieldScrollView>
        <View style={[styles.footer, { paddingBottom: Spacing.md + bottom }]}>{footer}</View>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  window: { flex: 1, backgroundColor: Colors.bg },
  page: { flex: 1, alignSelf: 'center', width: '100%', maxWidth: PHONE_WIDTH },
  body: { gap: Spacing.md, padding: Spacing.md },
  footer: {
    paddingTop: Spacing.md,
    paddingHorizontal: Spacing.md,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
}));
