import type { ReactNode } from 'react';
import { Animated, Modal, ScrollView, View } from 'react-native';

import { IconTouchable } from '../../../components/icons/Icon';
import { TeziAlertLayer } from '../../../feedback/TeziAlertLayer';
import { ToastLayer } from '../../../feedback/ToastLayer';
import { useReveal } from '../../../hooks/useReveal';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

const FADE_TIME = 200;

/** How long to wait before what follows the dialog: iOS opens nothing over a layer that leaves. */
export const AFTER_DIALOG = 80;

interface Props {
  title: string;
  cardLabel: string;
  /** Without it, only what the card holds leads on. */
  close?: { label: string; onPress: () => void };
  children: ReactNode;
}

/** A card over the app that comes by itself. It goes at once: what the member chose opens next. */
export function GreetingDialog({ title, cardLabel, close, children }: Props) {
  const { progress } = useReveal(true, FADE_TIME);
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={close?.onPress}
      aria-label={title}
    >
      <Animated.View accessibilityViewIsModal style={[styles.veil, { opacity: progress }]}>
        <View role="group" aria-label={cardLabel} style={styles.card}>
          <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
            {children}
          </ScrollView>
          {close && (
            <IconTouchable
              name="x"
              size={20}
              color={Colors.textMuted}
              onPress={close.onPress}
              style={styles.close}
              accessibilityLabel={close.label}
            />
          )}
        </View>
      </Animated.View>
      <TeziAlertLayer />
      <ToastLayer />
    </Modal>
  );
}

const styles = themedStyles(() => ({
  veil: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: Spacing.md,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  card: {
    width: '100%',
    maxWidth: 420,
    maxHeight: '100%',
    borderWidth: 1,
    borderColor: Colors.gold,
    borderRadius: Radius.xl,
    overflow: 'hidden',
    backgroundColor: Colors.bgCard,
  },
  scroll: { flexGrow: 0 },
  content: { padding: Spacing.lg, paddingHorizontal: 20 },
  close: { position: 'absolute', top: Spacing.xs, right: Spacing.xs },
}));
