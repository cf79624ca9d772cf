import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Modal, Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { a11yBtn, a11yHdr, minHitSlop, minTapStyle } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { TeziAlertLayer } from '../../../feedback/TeziAlertLayer';
import { ToastLayer } from '../../../feedback/ToastLayer';
import { useReduceMotion } from '../../../hooks/useReduceMotion';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  title: string;
  onClose: () => void;
  /** Shows a way out in the header, named so. */
  closeLabel?: string;
  /** Stays under the page. */
  footer: ReactNode;
  children: ReactNode;
}

/** A page of its own over the screen; mount it while it is open. */
export function FullSheet({ title, onClose, closeLabel, footer, children }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const reduceMotion = useReduceMotion();
  return (
    <Modal
      animationType={reduceMotion ? 'none' : 'slide'}
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      aria-label={title}
    >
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
                  <Text style={styles.closeText}>{closeLabel}</Text>
                </Pressable>
              ) : null}
            </View>
            <View {...a11yHdr()} style={styles.titleRoom}>
              <OneLineText maxFontSizeMultiplier={1.4} style={styles.title}>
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
      <TeziAlertLayer />
      <ToastLayer />
    </Modal>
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
  closeText: { color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 15 },
  titleRoom: { flex: 1 },
  title: {
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 20,
    textAlign: 'center',
  },
  body: { gap: Spacing.md, padding: Spacing.md },
  footer: {
    paddingTop: Spacing.md,
    paddingHorizontal: Spacing.md,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
}));
