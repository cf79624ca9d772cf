import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { Logo } from '../../../components/icons/Logo';
import { a11yHdr } from '../../../platform/a11y';
import { tint } from '../../../theme/palettes';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import type { OrdinarySlide, WelcomeSlide } from './slides';

interface Props {
  slide: WelcomeSlide | OrdinarySlide;
  width: number;
  /** The slide's buttons. They stay in sight below the text, which scrolls on a small phone. */
  children: ReactNode;
}

export function OnboardingSlide({ slide, width, children }: Props) {
  return (
    <View style={[styles.slide, { width }]}>
      <ScrollView contentContainerStyle={styles.content}>
        {'body' in slide ? <Welcome {...slide} /> : <Explanation {...slide} />}
      </ScrollView>
      <View style={styles.actions}>{children}</View>
    </View>
  );
}

const spot = (color: string) => [styles.spot, { backgroundColor: tint(color, 0.08) }];

function Welcome({ color, title, subtitle, body }: WelcomeSlide) {
  return (
    <>
      <View style={spot(Colors[color])}>
        <Logo style={styles.logo} />
      </View>
      <Text style={[texts.label, styles.brand]}>{subtitle}</Text>
      <Text style={[texts.pageTitle, texts.centred]} {...a11yHdr()}>
        {title}
      </Text>
      <Text style={[texts.body, styles.body]}>{body}</Text>
    </>
  );
}

function Explanation({ icon, color, title, subtitle, bullets }: OrdinarySlide) {
  return (
    <>
      <View style={spot(Colors[color])}>
        <Icon name={icon} size={80} color={Colors[color]} strokeWidth={1.5} />
      </View>
      <Text style={[texts.pageTitle, texts.centred]} {...a11yHdr()}>
        {title}
      </Text>
      <Text style={[texts.muted, styles.subtitle]}>{subtitle}</Text>
      <View style={styles.bullets}>
        {bullets.map((bullet, index) => (
          <View key={index} style={styles.bullet}>
            <View style={[styles.mark, { backgroundColor: Colors[color] }]} />
            <Text style={[texts.body, layout.shrink]}>{bullet}</Text>
          </View>
        ))}
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  slide: { flex: 1, paddingHorizontal: Spacing.lg },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: Spacing.md,
  },
  spot: {
    width: 140,
    height: 140,
    borderRadius: 70,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: Spacing.lg,
  },
  logo: { width: 96, height: 96, borderRadius: 20 },
  brand: { marginBottom: Spacing.sm, fontSize: 13, letterSpacing: 3, color: Colors.gold },
  subtitle: { marginTop: Spacing.sm, ...texts.italic, textAlign: 'center', color: Colors.gold },
  body: { marginTop: Spacing.md, textAlign: 'center', color: Colors.textMuted },
  bullets: { maxWidth: '100%', gap: 12, marginTop: Spacing.lg },
  bullet: { flexDirection: 'row', gap: 12 },
  mark: { width: 8, height: 8, marginTop: 7, borderRadius: 4 },
  actions: { paddingVertical: Spacing.md },
}));
