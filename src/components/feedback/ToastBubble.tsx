import { useEffect } from 'react';
import { Animated, Platform, Text } from 'react-native';

import { toastKind } from '../../feedback/toastKinds';
import { MOVEMENT_TIME_MS, type Toast } from '../../feedback/toastList';
import { a11yLive } from '../../platform/a11y';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { Icon } from '../icons/Icon';

interface Props {
  toast: Toast;
  reduceMotion: boolean;
}

export function ToastBubble({ toast, reduceMotion }: Props) {
  const { presence, leaving, type } = toast;
  const kind = toastKind(type);
  const color = Colors[kind.color];

  useEffect(() => {
    const place = leaving ? 0 : 1;
    if (reduceMotion) {
      presence.setValue(place);
      return;
    }
    const movement = Animated.timing(presence, {
      toValue: place,
      duration: MOVEMENT_TIME_MS,
      useNativeDriver: Platform.OS !== 'web',
    });
    movement.start();
    return () => movement.stop();
  }, [presence, leaving, reduceMotion]);

  const translateY = presence.interpolate({ inputRange: [0, 1], outputRange: [-10, 0] });
  return (
    <Animated.View
      {...a11yLive(type === 'error' ? 'assertive' : 'polite')}
      style={[
        styles.bubble,
        { borderColor: color, opacity: presence, transform: [{ translateY }] },
      ]}
    >
      <Icon name={kind.icon} size={18} color={color} />
      <Text style={styles.message}>{frenchSpacing(toast.message)}</Text>
    </Animated.View>
  );
}

const styles = themedStyles(() => ({
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minWidth: '60%',
    maxWidth: '90%',
    paddingHorizontal: Spacing.md,
    paddingVertical: 12,
    backgroundColor: Colors.bgCard,
    borderWidth: 1.5,
    borderLeftWidth: 5,
    borderRadius: Radius.md,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 6 },
    shadowOpacity: 0.35,
    shadowRadius: 14,
    elevation: 12,
  },
  message: {
    flexGrow: 1,
    flexShrink: 1,
    minWidth: 0,
    color: Colors.text,
    fontFamily: Typography.sansMedium,
    fontSize: 13,
  },
}));
