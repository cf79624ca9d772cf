import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Icon } from '../../../components/icons/Icon';
import { Layer } from '../../../components/sheets/Layer';
import { OneLineText } from '../../../platform/OneLineText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { a11yBtn, a11yHdr, minHitSlop, minTapStyle } from '../../../utils/a11y';

interface Props {
  visible: boolean;
  title: string;
  onClose: () => void;
  /** Shows a way out in the header, named so. */
  closeLabel?: string;
  /** Stays under the page. */
  footer: ReactNode;
  children: ReactNode;
}

/** A page of its own over the screen. */
export function FullPageSheet({ visible, title, onClose, closeLabel, footer, children }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Layer opaque visible={visible} animation="slide" label={title} onClose={onClose}>
      <KeyboardAvoidingView
        behavior="padding"
        onAccessibilityEscape={onClose}
        style={[styles.window, { paddingTop: top }]}
      >
        <View style={styles.page}>
          <View style={styles.header}>
            <View style={styles.side}>
              {closeLabel ? (
                <Pressable
                  {...a11yBtn(closeLabel)}
                  hitSlop={minHitSlop}
                  onPress={onClose}
                  style={({ pressed }) => [minTapStyle(styles.close), pressed && styles.pressed]}
                >
                  <Icon name="x" size={18} color={Colors.gold} />
                  <Text style={texts.link}>{closeLabel}</Text>
                </Pressable>
              ) : null}
            </View>
            <View {...a11yHdr()} style={styles.room}>
              <OneLineText maxFontSizeMultiplier={1.4} style={[texts.title, styles.title]}>
                {title}
              </OneLineText>
            </View>
            <View style={styles.side} />
          </View>
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
            {children}
          </ScrollView>
          <View style={[styles.footer, { paddingBottom: Spacing.md + bottom }]}>{footer}</View>
        </View>
      </KeyboardAvoidingView>
    </Layer>
  );
}

const styles = themedStyles(() => ({
  window: { flex: 1, backgroundColor: Colors.bg },
  // As wide as a phone in a wide browser window.
  page: { flex: 1, alignSelf: 'center', width: '100%', maxWidth: 480 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingHorizontal: Spacing.sm,
  },
  // As wide as the way out on both sides, so that the title stands in the middle.
  side: { minWidth: 88, alignItems: 'flex-start' },
  close: { flexDirection: 'row', gap: 4, paddingHorizontal: Spacing.xs },
  pressed: { opacity: 0.7 },
  room: { flex: 1 },
  title: { textAlign: 'center' },
  body: { gap: Spacing.md, padding: Spacing.md },
  footer: {
    paddingTop: Spacing.md,
    paddingHorizontal: Spacing.md,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
}));
