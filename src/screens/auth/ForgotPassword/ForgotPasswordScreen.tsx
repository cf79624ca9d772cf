import { useNavigation } from '@react-navigation/native';
import { Fragment } from 'react';
import { Text, View } from 'react-native';

import { FormScreen } from '../../../components/pages/FormScreen';
import { a11yImg } from '../../../platform/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { IdentifierStep, NewPasswordStep, ResetCodeStep } from './ResetSteps';
import { usePasswordReset } from './usePasswordReset';

export function ForgotPasswordScreen() {
  const navigation = useNavigation();
  const { step, identifier, isEmail, cells, password, isBusy, ...reset } = usePasswordReset();
  const goBack = () =>
    navigation.canGoBack() ? navigation.goBack() : navigation.navigate('Login');

  return (
    <FormScreen onBack={goBack} right={false} contentContainerStyle={styles.page}>
      <StepNumbers current={step} />
      {step === 1 && (
        <IdentifierStep
          identifier={identifier}
          isEmail={isEmail}
          isBusy={isBusy}
          onChange={reset.setIdentifier}
          onSend={reset.sendCode}
        />
      )}
      {step === 2 && (
        <ResetCodeStep
          identifier={identifier}
          isEmail={isEmail}
          cells={cells}
          isBusy={isBusy}
          onChange={reset.setCells}
          onCheck={reset.checkCode}
          onSendAgain={reset.sendAgain}
        />
      )}
      {step === 3 && (
        <NewPasswordStep
          password={password}
          isBusy={isBusy}
          onChange={reset.setPassword}
          onSave={reset.savePassword}
        />
      )}
    </FormScreen>
  );
}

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
