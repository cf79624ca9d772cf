import { Fragment } from 'react';
import { Text, View } from 'react-native';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { FormScreen } from '../../../components/pages/FormScreen';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { a11yImg } from '../../../utils/a11y';
import { IdentifierStep, NewPasswordStep, ResetCodeStep } from './ResetSteps';
import { usePasswordReset } from './usePasswordReset';

const STEPS = { 1: IdentifierStep, 2: ResetCodeStep, 3: NewPasswordStep };

export function ForgotPasswordScreen() {
  const navigation = useAppNavigation();
  const reset = usePasswordReset();
  const Step = STEPS[reset.step];
  // Opened by a link, there is no page to go back to.
  const goBack = () =>
    navigation.canGoBack() ? navigation.goBack() : navigation.navigate('Login');

  return (
    <FormScreen
      title="Mot de passe oublié"
      onBack={goBack}
      right={false}
      contentContainerStyle={styles.page}
    >
      <StepNumbers current={reset.step} />
      <Step reset={reset} />
    </FormScreen>
  );
}

/** Three numbered dots joined by lines, gold as far as the person has come. */
function StepNumbers({ current }: { current: 1 | 2 | 3 }) {
  return (
    <View style={styles.row} {...a11yImg(`Étape ${current} sur 3`)}>
      {[1, 2, 3].map((step) => (
        <Fragment key={step}>
          {step > 1 && <View style={[styles.line, current >= step && styles.reached]} />}
          <View style={[styles.dot, current >= step && styles.reached]}>
            <Text
              maxFontSizeMultiplier={1}
              style={[styles.number, current >= step && styles.numberReached]}
            >
              {step}
            </Text>
          </View>
        </Fragment>
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  page: { padding: Spacing.md, gap: Spacing.md },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    marginBottom: Spacing.md,
  },
  line: { width: 40, height: 2, backgroundColor: Colors.border },
  dot: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    alignItems: 'center',
    justifyContent: 'center',
  },
  reached: { backgroundColor: Colors.gold },
  number: { fontFamily: Typography.sansBold, fontSize: 14, color: Colors.textMuted },
  numberReached: { color: Colors.textInverse },
}));
