import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { a11yHidden } from '../../../platform/a11y';
import { Colors } from '../../../theme/tokens';

const GLYPHS = ['star', 'mci:party-popper', 'sparkles', 'gift', 'heart', 'trophy'];
const COLORS = ['gold', 'warning', 'success', 'danger'] as const;
const COUNT = 8;
const FALL_MS = 2400;

const between = (least: number, most: number) => least + Math.random() * (most - least);

const oneOf = <T,>(list: readonly T[]) => list[Math.floor(Math.random() * list.length)]!;

const throwConfetti = () =>
  Array.from({ length: COUNT }, () => ({
    glyph: oneOf(GLYPHS),
    color: oneOf(COLORS),
    left: `${between(0, 92)}%` as const,
    size: between(18, 32),
    distance: between(280, 500),
  }));

export function ConfettiLayer() {
  const [confetti] = useState(throwConfetti);
  const [fall] = useState(() => new Animated.Value(0));
  const [isOver, setIsOver] = useState(false);

  useEffect(() => {
    const movement = Animated.timing(fall, {
      toValue: 1,
      duration: FALL_MS,
      easing: Easing.in(Easing.quad),
      useNativeDriver: Platform.OS !== 'web',
      isInteraction: false,
    });
    movement.start();
    const end = setTimeout(() => setIsOver(true), FALL_MS + 100);
    return () => {
      movement.stop();
      clearTimeout(end);
    };
  }, [fall]);

  if (isOver) return null;
  const opacity = fall.interpolate({ inputRange: [0, 0.7, 1], outputRange: [1, 1, 0] });
  return (
    <View {...a11yHidden} testID="confetti" style={styles.layer}>
      {confetti.map(({ glyph, color, left, size, distance }, index) => {
        const translateY = fall.interpolate({ inputRange: [0, 1], outputRange: [0, distance] });
        return (
          <Animated.View
            key={index}
            style={[styles.piece, { left, opacity, transform: [{ translateY }] }]}
          >
            <Icon name={glyph} size={size} color={Colors[color]} />
          </Animated.View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  piece: { position: 'absolute', top: -40 },
});
