import type { ReactNode } from 'react';
import { Animated, Pressable, View, type StyleProp, type ViewStyle } from 'react-native';

import { useReveal } from '../../hooks/useReveal';
import { a11yBtn } from '../../platform/a11y';
import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { Layer, useLeaveLayer, type LayerProps } from './Layer';

interface CardProps {
  /** With it, a tap beside the card closes the dialog. */
  outsideLabel?: string;
  cardLabel?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

interface Props extends CardProps, Omit<LayerProps, 'animation' | 'opaque' | 'children'> {}

export const CenteredDialog = ({ outsideLabel, cardLabel, style, children, ...layer }: Props) => (
  <Layer {...layer}>
    <Card outsideLabel={outsideLabel} cardLabel={cardLabel} style={style}>
      {children}
    </Card>
  </Layer>
);

const FADE_TIME_MS = 200;

function Card({ outsideLabel, cardLabel, style, children }: CardProps) {
  const leave = useLeaveLayer();
  const { progress } = useReveal(true, FADE_TIME_MS);
  return (
    <>
      <Animated.View onAccessibilityEscape={leave} style={[styles.room, { opacity: progress }]}>
        <View
          role={cardLabel ? 'group' : undefined}
          aria-label={cardLabel}
          style={[styles.card, style]}
        >
          {children}
        </View>
      </Animated.View>
      {/* After the card in the code, so that the keyboard and screen readers reach it last. */}
      <Animated.View style={[styles.dim, { opacity: progress }]}>
        {outsideLabel ? (
          <Pressable
            {...a11yBtn(outsideLabel)}
            tabIndex={-1}
            onPress={leave}
            style={layout.cover}
          />
        ) : null}
      </Animated.View>
    </>
  );
}

const styles = themedStyles(() => ({
  dim: { position: 'absolute', inset: 0, zIndex: -1, backgroundColor: 'rgba(0,0,0,0.6)' },
  room: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: Spacing.md,
    pointerEvents: 'box-none',
  },
  card: {
    width: '100%',
    maxWidth: 420,
    maxHeight: '100%',
    overflow: 'hidden',
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
}));
