import { useEffect, useState } from 'react';
import { Animated, Platform, ScrollView, Text, View } from 'react-native';

import type { MonthlyCount } from '../../../api/reading';
import { Touch } from '../../../components/buttons/Touch';
import { MiniSparkline } from '../../../components/figures/MiniSparkline';
import { Icon } from '../../../components/icons/Icon';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import { OneLineText } from '../../../platform/views/OneLineText';
import { OnDark } from '../../../theme/onDark';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { RecapSlide } from './recapSlides';

const BACKGROUNDS = [
  '#1A4D3A',
  '#001F5B',
  '#1A3F7B',
  '#2A6B52',
  '#8B4513',
  '#A0522D',
  '#2D8A5E',
  '#4A8B6F',
  '#EDE4D3',
];
const LIGHT = '#EDE4D3';
const INK_ON_LIGHT = '#1A1A2E';
export function colorsOf(index: number) {
  const background = BACKGROUNDS[index % BACKGROUNDS.length]!;
  const isLight = background === LIGHT;
  return {
    background,
    ink: isLight ? INK_ON_LIGHT : Colors.textInverse,
    gold: isLight ? '#8B4513' : OnDark.gold,
  };
}

interface Props {
  slide: RecapSlide;
  index: number;
  isInFront: boolean;
  isReached: boolean;
  /** Margins for the counter, the close button and the dots, which lie over the slide. */
  room: { marginTop: number; marginBottom: number };
  size: { width: number; height: number };
  onShare?: () => Promise<void>;
}

export function Slide({ slide, index, isInFront, isReached, room, size, onShare }: Props) {
  const { background, ink, gold } = colorsOf(index);
  const entrance = useEntrance(isReached);
  const { kicker, title, subtitle, detail, months } = slide;
  return (
    <View style={[size, { backgroundColor: background }]}>
      <ScrollView style={room} contentContainerStyle={styles.page}>
        <Animated.View style={[styles.content, entrance]}>
          <Text style={[texts.label, styles.kicker, { color: ink }]}>{kicker}</Text>
          <View {...a11yHdr()} style={styles.wide}>
            <OneLineText
              numberOfLines={linesOf(title)}
              minimumFontScale={0.5}
              maxFontSizeMultiplier={1.3}
              style={[styles.title, { color: ink, fontSize: fontSizeOf(title) }]}
            >
              {title}
            </OneLineText>
          </View>
          {subtitle ? <Text style={[styles.subtitle, { color: ink }]}>{subtitle}</Text> : null}
          {detail ? (
            <Text style={[texts.body, styles.detail, { color: ink }]}>{detail}</Text>
          ) : null}
          {months && <Months months={months} ink={ink} gold={gold} />}
          {onShare && (
            <ShareButton
              ink={ink}
              background={background}
              isInFront={isInFront}
              onPress={onShare}
            />
          )}
        </Animated.View>
      </ScrollView>
    </View>
  );
}

const linesOf = (title: string) => Math.min(title.trim().split(/\s+/).length, 6);

const fontSizeOf = (title: string) => (title.length <= 6 ? 72 : title.length <= 24 ? 42 : 32);

function useEntrance(isReached: boolean) {
  const reduceMotion = useReduceMotion();
  const [opacity] = useState(() => new Animated.Value(0));
  const [scale] = useState(() => new Animated.Value(0.8));

  useEffect(() => {
    if (!isReached) return;
    if (reduceMotion) {
      opacity.setValue(1);
      scale.setValue(1);
      return;
    }
    const useNativeDriver = Platform.OS !== 'web';
    const entrance = Animated.parallel([
      Animated.timing(opacity, { toValue: 1, duration: 500, useNativeDriver }),
      Animated.spring(scale, { toValue: 1, friction: 6, tension: 40, useNativeDriver }),
    ]);
    entrance.start();
    return () => entrance.stop();
  }, [isReached, reduceMotion, opacity, scale]);

  return { opacity, transform: [{ scale }] };
}

const QUARTERS = ['janv.', 'avr.', 'juil.', 'oct.'];

const Months = ({ months, ink, gold }: { months: MonthlyCount[]; ink: string; gold: string }) => (
  <View {...a11yHidden} style={styles.chart}>
    <MiniSparkline
      data={months}
      valueKey="count"
      barsCount={12}
      height={60}
      minWidth={280}
      activeColor={gold}
      todayColor={gold}
      zeroColor="rgba(255,255,255,0.25)"
    />
    <View style={styles.quarters}>
      {QUARTERS.map((name) => (
        <Text
          key={name}
          maxFontSizeMultiplier={1.3}
          style={[texts.fine, layout.fill, { color: ink }]}
        >
          {name}
        </Text>
      ))}
    </View>
  </View>
);

interface ShareProps {
  ink: string;
  background: string;
  isInFront: boolean;
  onPress: () => Promise<void>;
}

function ShareButton({ ink, background, isInFront, onPress }: ShareProps) {
  return (
    <Touch
      label="Partager sur les réseaux sociaux"
      // On the first slide, the Tab key would otherwise leap to this button on the last one.
      tabIndex={isInFront ? 0 : -1}
      onPress={onPress}
      style={[styles.share, { backgroundColor: ink }]}
    >
      <Icon name="share-variant" size={18} color={background} />
      <Text style={[texts.strong, layout.shrink, { color: background }]}>
        Partager sur les réseaux
      </Text>
    </Touch>
  );
}

/** Fainter letters could not be read on the green slides. */
const FAINT = 0.85;

const styles = themedStyles(() => ({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: Spacing.lg },
  content: { alignItems: 'center', gap: Spacing.md, width: '100%', maxWidth: 320 },
  kicker: { fontSize: 13, lineHeight: 19, letterSpacing: 2, textAlign: 'center', opacity: FAINT },
  wide: { alignSelf: 'stretch' },
  title: { fontFamily: Typography.serif, textAlign: 'center' },
  subtitle: {
    fontFamily: Typography.sansMedium,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
  },
  detail: { textAlign: 'center', opacity: FAINT },
  chart: { alignSelf: 'stretch', gap: Spacing.xs },
  quarters: { flexDirection: 'row' },
  share: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 48,
    marginTop: Spacing.md,
    paddingHorizontal: Spacing.lg,
    paddingVertical: Spacing.sm,
    borderRadius: Radius.full,
  },
}));
