import { View } from 'react-native';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { FormScreen } from '../../../components/pages/FormScreen';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { IdentifierStep } from './ResetSteps';
import { NewPasswordStep } from './NewPasswordStep';
import { ResetCodeStep } from './ResetCodeStep';
import { StepNumbers } from './StepNumbers';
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
    <FormScreen>
      <ScreenHeader title="Mot de passe oublié" onBack={goBack} right={false} />
      <View style={styles.page}>
        <StepNumbers current={reset.step} />
        <Step reset={reset} />
      </View>
    </FormScreen>
  );
}

const styles = themedStyles(() => ({
  page: { padding: Spacing.md, gap: Spacing.md },
}));
