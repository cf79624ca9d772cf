import { useEffect, useRef, useState } from 'react';
import { Animated, Image, Platform, ScrollView, Text, View } from 'react-native';

import type { TeziAlertButton, TeziAlertDescription } from '../../feedback/TeziAlert';
import { a11yHdr, a11yHidden, a11yLive } from '../../platform/a11y';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { WholeWords } from '../texts/WholeWords';

/** An action may open another Modal: it waits until this one is gone. */
const ACTION_DELAY_MS = 50;

interface Props extends TeziAlertDescription {
  onClose: () => void;
  reduceMotion: boolean;
}

export function TeziAlertContent({
  title,
  message,
  buttons = [],
  icon,
  onClose,
  reduceMotion,
}: Props) {
  const entry = useEntry(reduceMotion);
  const isCancel = ({ style }: TeziAlertButton) => style === 'cancel';
  const ordered = [...buttons.filter(isCancel), ...buttons.filter((button) => !isCancel(button))];
  const danger = buttons.some(({ style }) => style === 'destructive');

  // A second tap may come before the closed dialog has left the screen.
  const isAnswered = useRef(false);
  const press = ({ onPress }: TeziAlertButton) => {
    if (isAnswered.current) return;
    isAnswered.current = true;
    onClose();
    if (!onPress) return;
    setTimeout(() => {
      try {
        onPress();
      } catch {
        // The dialog is closed already: nobody is left to tell.
      }
    }, ACTION_DELAY_MS);
  };

  return (
    <View style={styles.dimmed} accessibilityViewIsModal onAccessibilityEscape={onClose}>
      {/* `accessible` would keep iOS screen readers from the buttons inside. */}
      <Animated.View {...a11yLive('assertive')} accessible={false} style={[styles.box, entry]}>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.body}>
          <View style={styles.logoRing}>
            <Image
              source={require('../../../assets/logo.png')}
              style={styles.logo}
              {...a11yHidden}
            />
          </View>
          {icon ? (
            <View style={[styles.iconRing, danger && styles.dangerRing]}>
              <Icon name={icon} size={28} color={danger ? Colors.danger : Colors.gold} />
            </View>
          ) : null}
          {title ? (
            <Text {...a11yHdr()} style={styles.title}>
              {frenchSpacing(title)}
            </Text>
          ) : null}
          {message ? (
            <Text style={[styles.message, message.includes('•') && styles.list]}>
              {frenchSpacing(message)}
            </Text>
          ) : null}
        </ScrollView>
        <View style={ordered.length > 2 ? styles.column : styles.row}>
          {ordered.map((button, index) => (
            <DialogButton
              key={index}
              button={button}
              sharesRow={ordered.length <= 2}
              onPress={() => press(button)}
            />
          ))}
        </View>
      </Animated.View>
    </View>
  );
}

interface DialogButtonProps {
  button: TeziAlertButton;
  sharesRow: boolean;
  onPress: () => void;
}

function DialogButton({ button: { text, style }, sharesRow, onPress }: DialogButtonProps) {
  const cancel = style === 'cancel';
  const destructive = style === 'destructive';
  return (
    <Touch
      label={text}
      onPress={onPress}
      style={[
        styles.button,
        sharesRow && styles.sharing,
        cancel && styles.cancel,
        destructive && styles.destructive,
      ]}
    >
      {destructive ? <Icon name="alert-triangle" size={14} color={Colors.textInverse} /> : null}
      <WholeWords style={[styles.label, cancel && styles.cancelLabel]}>{text}</WholeWords>
    </Touch>
  );
}

function useEntry(reduceMotion: boolean) {
  const [opacity] = useState(() => new Animated.Value(reduceMotion ? 1 : 0));
  const [translateY] = useState(() => new Animated.Value(reduceMotion ? 0 : 30));

  useEffect(() => {
    if (reduceMotion) {
      opacity.setValue(1);
      translateY.setValue(0);
      return;
    }
    const useNativeDriver = Platform.OS !== 'web';
    const entry = Animated.parallel([
      Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver }),
      Animated.spring(translateY, { toValue: 0, speed: 20, bounciness: 0, useNativeDriver }),
    ]);
    entry.start();
    return () => entry.stop();
  }, [opacity, translateY, reduceMotion]);

  return { opacity, transform: [{ translateY }] };
}

const styles = themedStyles(() => {
  const ring = {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
    borderColor: Colors.goldBorder,
  } as const;
  return {
    dimmed: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      padding: Spacing.lg,
      backgroundColor: 'rgba(0,0,0,0.55)',
    },
    box: {
      width: '100%',
      maxWidth: 360,
      maxHeight: '100%',
      padding: Spacing.lg,
      gap: Spacing.lg,
      backgroundColor: Colors.bgCard,
      borderWidth: 1,
      borderColor: Colors.goldBorder,
      borderRadius: Radius.xl,
      shadowColor: Colors.text,
      shadowOffset: { width: 0, height: 8 },
      shadowOpacity: 0.3,
      shadowRadius: 16,
      elevation: 12,
    },
    scroll: { flexGrow: 0, flexShrink: 1 },
    body: { alignItems: 'center', gap: 12 },
    logoRing: { ...ring, width: 48, height: 48 },
    logo: { width: 38, height: 38 },
    iconRing: { ...ring, width: 56, height: 56 },
    dangerRing: { backgroundColor: Colors.dangerBg, borderColor: Colors.dangerBorder },
    title: {
      color: Colors.gold,
      fontFamily: Typography.serif,
      fontSize: 18,
      textAlign: 'center',
    },
    message: {
      maxWidth: '100%',
      color: Colors.textMuted,
      fontFamily: Typography.sans,
      fontSize: 14,
      lineHeight: 20,
      textAlign: 'center',
    },
    list: { textAlign: 'left' },
    row: { flexDirection: 'row', gap: Spacing.sm },
    column: { gap: Spacing.sm },
    button: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      minHeight: 48,
      paddingHorizontal: 6,
      paddingVertical: Spacing.sm,
      borderRadius: Radius.md,
      backgroundColor: Colors.gold,
    },
    sharing: { flex: 1 },
    cancel: { backgroundColor: 'transparent', borderWidth: 1, borderColor: Colors.borderFaint },
    destructive: { backgroundColor: Colors.danger },
    label: {
      flexShrink: 1,
      color: Colors.textInverse,
      fontFamily: Typography.sansBold,
      fontSize: 14,
      textAlign: 'center',
    },
    cancelLabel: { color: Colors.textMuted, fontFamily: Typography.sans },
  };
});
