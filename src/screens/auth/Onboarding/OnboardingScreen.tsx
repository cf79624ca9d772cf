import { StackActions, useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { useTapGuard } from '../../../components/buttons/useTapGuard';
import { minHitSlop } from '../../../platform/a11y';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { rememberOnboarding } from '../shared/seenFlags';
import { OnboardingSlide } from './OnboardingSlide';
import { slides } from './slides';

export function OnboardingScreen() {
  const navigation = useNavigation();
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
        // After a resize the pager would stand between two slides.
        onContentSizeChange={() => open(page, false)}
        style={layout.fill}
      >
        {width > 0 &&
          slides.map((slide, index) => (
            <OnboardingSlide key={slide.title} slide={slide} width={width}>
              {index < slides.length - 1 ? (
                <View style={styles.actions}>
                  <Touch label="Passer" hitSlop={minHitSlop} onPress={finish} style={layout.tap}>
                    <Text style={[texts.medium, styles.skip]}>Passer</Text>
                  </Touch>
                  <Button label="Suivant" endIcon="arrow-right" onPress={() => open(index + 1)} />
                </View>
              ) : (
                <Button label="Commencer" endIcon="arrow-right" onPress={finish} />
              )}
            </OnboardingSlide>
          ))}
      </ScrollView>
    </SafeAreaView>
  );
}

interface DotsProps {
  count: number;
  current: number;
  onOpen: (page: number) => void;
}

function PageDots({ count, current, onOpen }: DotsProps) {
  return (
    <View
      accessibilityRole="tablist"
      accessibilityLabel={`Présentation, étape ${current + 1} sur ${count}`}
      style={styles.dots}
    >
      {Array.from({ length: count }, (_, page) => (
        <Touch
          key={page}
          label={`Aller à l'étape ${page + 1}`}
          role="tab"
          isChosen={page === current}
          hitSlop={minHitSlop}
          onPress={() => onOpen(page)}
          style={[layout.tap, page !== current && styles.other]}
        >
          <View style={[styles.dot, page === current && styles.current]} />
        </Touch>
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, paddingTop: Spacing.sm, backgroundColor: Colors.bg },
  actions: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  skip: { color: Colors.textMuted, fontSize: 13 },
  dots: { flexDirection: 'row', justifyContent: 'center' },
  other: { minWidth: 28 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Colors.borderFaint },
  current: { width: 24, backgroundColor: Colors.gold },
}));
