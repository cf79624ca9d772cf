import { useRoute, type RouteProp } from '@react-navigation/native';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { reading } from '../../../api/reading';
import type { MainStackParams } from '../../../app/navigation/params';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { Touch } from '../../../components/buttons/Touch';
import { IconTouchable } from '../../../components/icons/Icon';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { useToast } from '../../../feedback/useToast';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { useRecord } from '../../../hooks/useRecord';
import { useTimed } from '../../../hooks/useTimed';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { shareText } from '../../../platform/device/shareText';
import { watchArrowKeys } from '../../../platform/input/arrowKeys';
import { Spinner } from '../../../platform/views/Spinner';
import { OnDark } from '../../../theme/onDark';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { yearAt } from '../../../utils/dates';
import { haptic } from '../../../utils/haptic';
import { shareTextOf, slidesOf, type RecapOfYear } from './recapSlides';
import { colorsOf, Slide } from './Slide';

/** The year comes as a text from a link, and may then be anything. */
const yearOf = (year: number | string | undefined, now: number) =>
  /^[1-9]\d*$/.test(String(year)) ? Number(year) : yearAt(now);

export function AnnualRecapScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'AnnualRecap'>>();
  const year = useTimed((now) => yearOf(params?.year, now));
  const ask = async () => {
    const answer = await reading.recap(year);
    return answer.success && !answer.data ? { success: false } : answer;
  };
  const {
    data: recap,
    failure,
    retry,
  } = useRecord(['recap', year], ask, {
    onlyNew: true,
    refusal: 'Échec du chargement',
  });
  if (recap) return <Recap recap={{ ...recap, year: recap.year || year }} />;
  if (failure === null) return <Preparing />;
  return (
    <Page title="" right={false}>
      <PageNotice icon="alert-circle" color={Colors.red} text={failure}>
        <GoldButton label="Réessayer" onPress={retry} />
      </PageNotice>
    </Page>
  );
}

function Preparing() {
  return (
    <View style={styles.preparing}>
      <StatusBar style="light" />
      <CloseButton ink="#FFFFFF" />
      <Spinner size="large" color={OnDark.gold} />
      <Text style={[texts.muted, styles.preparingText]}>Préparation de votre récap...</Text>
    </View>
  );
}

function CloseButton({ ink }: { ink: string }) {
  const { top } = useSafeAreaInsets();
  const leave = useLeavePage();
  return (
    <IconTouchable
      name="close"
      size={20}
      color={ink}
      accessibilityLabel="Fermer le récap"
      onPress={leave}
      style={[styles.close, { top: top + Spacing.sm }]}
    />
  );
}

const BAR_HEIGHT = MIN_TAP_SIZE + 2 * Spacing.sm;

function Recap({ recap }: { recap: RecapOfYear }) {
  const { top, bottom } = useSafeAreaInsets();
  const { showToast } = useToast();
  const isInFront = useIsInFront();
  const slides = slidesOf(recap);
  const scroller = useRef<ScrollView>(null);
  // The window's size until the page is measured: in a wide browser window the app is narrower.
  const [size, setSize] = useState<{ width: number; height: number }>(useWindowDimensions());
  const [index, setIndex] = useState(0);
  const [furthest, setFurthest] = useState(0);
  if (index > furthest) setFurthest(index);

  const goTo = (place: number, animated = true) =>
    scroller.current?.scrollTo({ x: place * size.width, animated });
  const step = useEffectEvent((by: number) =>
    goTo(Math.min(Math.max(index + by, 0), slides.length - 1)),
  );
  useEffect(() => (isInFront ? watchArrowKeys((by) => step(by)) : undefined), [isInFront]);

  const share = async () => {
    try {
      const notice = await shareText(...shareTextOf(recap));
      void haptic('success');
      if (notice) showToast(notice);
    } catch {
      void haptic('error');
    }
  };

  const { ink, gold } = colorsOf(index);
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) =>
        setSize({ width: layout.width, height: layout.height })
      }
      style={styles.stage}
    >
      <StatusBar style={ink === Colors.textInverse ? 'light' : 'dark'} />
      <ScrollView
        ref={scroller}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) =>
          setIndex(Math.round(nativeEvent.contentOffset.x / size.width))
        }
        // When the window changes its width, the same slide stays in front.
        onContentSizeChange={() => goTo(index, false)}
      >
        {slides.map((slide, place) => (
          <Slide
            key={place}
            slide={slide}
            index={place}
            isInFront={place === index}
            isReached={place <= furthest}
            room={{ marginTop: top + BAR_HEIGHT, marginBottom: bottom + BAR_HEIGHT }}
            size={size}
            onShare={place === slides.length - 1 ? share : undefined}
          />
        ))}
      </ScrollView>
      <Text
        maxFontSizeMultiplier={1.4}
        style={[texts.medium, styles.counter, { top: top + Spacing.md, color: ink }]}
      >
        {`${index + 1} / ${slides.length}`}
      </Text>
      <CloseButton ink={ink} />
      <View style={[styles.dots, { bottom: bottom + Spacing.sm }]}>
        {slides.map(({ kicker }, place) => (
          <Touch
            key={place}
            label={kicker}
            isChosen={place === index}
            onPress={() => goTo(place)}
            style={styles.dotRoom}
          >
            <View
              style={[
                styles.dot,
                { backgroundColor: ink },
                place === index && [styles.current, { backgroundColor: gold }],
              ]}
            />
          </Touch>
        ))}
      </View>
    </View>
  );
}

const DOT = 6;

const styles = themedStyles(() => ({
  preparing: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    backgroundColor: '#1a1a2e',
  },
  preparingText: { color: '#FFFFFF' },
  stage: { flex: 1, backgroundColor: '#0a0a1a' },
  counter: { position: 'absolute', left: Spacing.md, opacity: 0.7 },
  close: {
    position: 'absolute',
    right: Spacing.md,
    borderRadius: Radius.full,
    backgroundColor: 'rgba(128,128,128,0.3)',
  },
  dots: {
    position: 'absolute',
    left: Spacing.md,
    right: Spacing.md,
    flexDirection: 'row',
    justifyContent: 'center',
  },
  dotRoom: {
    flexGrow: 1,
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: MIN_TAP_SIZE,
    height: MIN_TAP_SIZE,
  },
  dot: { width: DOT, height: DOT, borderRadius: DOT, opacity: 0.3 },
  current: { width: 3 * DOT, opacity: 1 },
}));
