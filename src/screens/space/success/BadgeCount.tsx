import { useEffect, useState } from 'react';
import { Animated, Text, View } from 'react-native';

import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';

export function BadgeCount({ unlocked, total }: { unlocked: number; total: number }) {
  const reduceMotion = useReduceMotion();
  const percent = total && Math.round((unlocked / total) * 100);
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const growth = Animated.timing(shown, {
      toValue: percent,
      duration: reduceMotion ? 0 : 800,
      delay: reduceMotion ? 0 : 100,
      // The native driver cannot animate a width.
      useNativeDriver: false,
    });
    growth.start();
    return () => growth.stop();
  }, [shown, percent, reduceMotion]);

  return (
    <Card style={layout.stack}>
      <View style={layout.row}>
        <Icon name="trophy" size={16} />
        <Text style={[texts.label, layout.fill]}>Badges débloqués</Text>
        <Text style={texts.accent}>{`${unlocked} / ${total}`}</Text>
      </View>
      <ProgressBar percent={shown} height={10} />
      <Text style={[texts.fine, styles.right]}>{`${percent}% complété`}</Text>
    </Card>
  );
}

const styles = themedStyles(() => ({
  right: { textAlign: 'right' },
}));
