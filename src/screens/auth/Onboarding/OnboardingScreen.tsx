import { StackActions } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { PageButton } from '../../../components/buttons/PageButton';
import { useTapGuard } from '../../../components/buttons/useTapGuard';
import { a11yBtn, minHitSlop, minTapStyle } from '../../../utils/a11y';
import { useReduceMotion } from '../../../hooks/useReduceMotion';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { PageDots } from './PageDots';
import { Slide } from './OnboardingSlide';
import { slides } from './slides';
import { rememberOnboarding } from '../shared/seenFlags';

/** Presents the service, once on each phone. */
export function OnboardingScreen() {
  const navigation = useAppNavigation();
  const reduceMotion = useReduceMotion();
  const pager = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const [page, setPage] = useState(0);

  const open = (next: number, animated = !reduceMotion) =>
    pager.current?.scrollTo({ x: next * width, animated });
  const finish = useTapGuard(async () => {
    await rememberOnboarding();
    navigation.dispatch(StackActions.replace('Login'));
  });

  return (
    <SafeAreaView style={styles.page}>
      <PageDots count={slides.length} current={page} onOpen={open} />
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        onScroll={({ nativeEvent }) => setPage(Math.round(nativeEvent.contentOffset.x / width))}
        // The window was resized: the slide stays in place.
        onContentSizeChange={() => open(page, false)}
        style={styles.pager}
      >
        {width > 0 &&
          slides.map((slide, index) => (
            <Slide key={slide.title} slide={slide} width={width}>
              {index < slides.length - 1 ? (
                <View style={styles.actions}>
                  <Pressable
                    onPress={finish}
                    hitSlop={minHitSlop}
                    style={minTapStyle()}
                    {...a11yBtn('Passer')}
                  >
                    <Text style={styles.skip}>Passer</Text>
                  </Pressable>
                  <PageButton
                    label="Suivant"
                    icon="arrow-right"
                    isIconLast
                    onPress={() => open(index + 1)}
                  />
                </View>
              ) : (
                <PageButton label="Commencer" icon="arrow-right" isIconLast onPress={finish} />
              )}
            </Slide>
          ))}
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, paddingTop: Spacing.sm, backgroundColor: Colors.bg },
  pager: { flex: 1 },
  actions: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  skip: { fontFamily: Typography.sansMedium, fontSize: 15, color: Colors.textMuted },
}));
