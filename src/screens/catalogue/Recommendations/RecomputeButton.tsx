import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, Pressable } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { useReduceMotion } from '../../../hooks/useReduceMotion';
import { Colors } from '../../../theme/tokens';
import { a11yBtn, minHitSlop, minTapStyle } from '../../../utils/a11y';

interface Props {
  isBusy: boolean;
  onPress: () => void;
}

export function RecomputeButton({ isBusy, onPress }: Props) {
  const reduceMotion = useReduceMotion();
  const [turn] = useState(() => new Animated.Value(0));

  useEffect(() => {
    if (!isBusy || reduceMotion) return;
    const turning = Animated.loop(
      Animated.timing(turn, {
        toValue: 1,
        duration: 1000,
        easing: Easing.linear,
        useNativeDriver: Platform.OS !== 'web',
      }),
    );
    turning.start();
    return () => {
      turning.stop();
      turn.setValue(0);
    };
  }, [turn, isBusy, reduceMotion]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Pressable
      {...a11yBtn('Actualiser les recommandations', {
        disabled: isBusy,
        hint: 'Recalcule vos recommandations à partir de vos lectures récentes',
      })}
      aria-busy={isBusy}
      disabled={isBusy}
      hitSlop={minHitSlop}
      onPress={onPress}
      style={({ pressed }) => [minTapStyle(), (pressed || isBusy) && { opacity: 0.5 }]}
    >
      <Animated.View style={{ transform: [{ rotate }] }}>
        <Icon name="refresh-cw" size={20} color={Colors.gold} />
      </Animated.View>
    </Pressable>
  );
}
