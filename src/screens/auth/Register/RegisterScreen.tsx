import { type RouteProp, StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import type { RegistrationResult } from '../../../api/auth';
import type { AccessStackParams } from '../../../app/navigation/params';
import { FormScreen } from '../../../components/pages/FormScreen';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/useToast';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { useAuth } from '../../../session/AuthProvider';
import { useFeatureFlags } from '../../../session/FeatureFlagsProvider';
import type { PendingRegistration } from '../../../session/pendingRegistration';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { CodeStep } from './CodeStep';
import { DoneStep } from './DoneStep';
import { FormStep } from './FormStep';
import { forgetPendingCode, type PendingCode, readPendingCode } from './pendingCode';
import { useCodeStep } from './useCodeStep';
import { useRegistration } from './useRegistration';
import { WelcomeStep } from './WelcomeStep';

export function RegisterScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<AccessStackParams, 'Register'>>();
  const { pendingRegistration, noteNumberConfirmed } = useAuth();
  /** Registered earlier, and the page was opened to confirm the phone number. */
  const [unconfirmed] = useState(params?.confirmsNumber ? pendingRegistration : null);
  const { isEnabled } = useFeatureFlags();
  const { showToast } = useToast();
  const [step, setStep] = useState<'welcome' | 'form' | 'code' | 'done'>(
    unconfirmed ? 'code' : 'welcome',
  );
  // The administrators' time begins when they get the registration, not on the day of the form.
  const [account, setAccount] = useState<PendingRegistration | null>(
    () => unconfirmed && { ...unconfirmed, registeredAt: Date.now() },
  );

  const registration = useRegistration(unconfirmed?.phone);
  const { form } = registration;
  const isFillingIn = step === 'welcome' || step === 'form';
  useLeaveGuard({ isDirty: isFillingIn && registration.isStarted, isSending: form.isSending });
  const finish = (userId: number) => {
    setStep('done');
    void forgetPendingCode();
    void noteNumberConfirmed(userId);
    void haptic('success');
    void haptic('select');
  };
  const code = useCodeStep({
    userId: account?.userId,
    phone: form.values.phone,
    onVerified: finish,
  });

  const onRegistered = ({ userId, otpSkipped, smsSent }: RegistrationResult) => {
    setAccount({ userId, registeredAt: Date.now() });
    const askForCode = () => {
      setStep('code');
      code.awaitNewCode(!!smsSent);
    };
    if (otpSkipped ?? (!smsSent && isEnabled('skip_otp_verification'))) {
      finish(userId);
    } else if (smsSent) {
      askForCode();
      showToast('Code envoyé par SMS.', 'success');
    } else {
      TeziAlert.show(
        'Information sur la validation',
        "Le code n'a pas pu être envoyé par SMS automatiquement pour le moment. L'administrateur vous le transmettra dans les plus brefs délais.",
        [{ text: 'OK', onPress: askForCode }],
      );
    }
  };

  const resume = useEffectEvent((pending: PendingCode | null) => {
    if (!pending) {
      if (unconfirmed) void code.resend();
      return;
    }
    const { userId, phone, registeredAt, isSms } = pending;
    setAccount({ userId, registeredAt });
    if (phone) form.change({ phone });
    setStep('code');
    code.awaitEarlierCode(isSms);
  });
  useEffect(() => {
    let isOpen = true;
    void readPendingCode().then((pending) => {
      if (isOpen) resume(pending);
    });
    return () => {
      isOpen = false;
    };
  }, []);

  const signIn = () => {
    void forgetPendingCode();
    navigation.dispatch(StackActions.popTo('Login'));
  };

  // With a key of its own, each step starts scrolled to its top.
  return (
    <FormScreen key={step} contentContainerStyle={styles.content}>
      {step === 'welcome' && <WelcomeStep onRegister={() => setStep('form')} onSignIn={signIn} />}
      {step === 'form' && (
        <FormStep
          registration={registration}
          onSubmit={() => registration.submit(onRegistered)}
          isCheckingCode={code.isChecking}
          onBack={() => setStep('welcome')}
        />
      )}
      {step === 'code' && <CodeStep step={code} onChangeNumber={() => setStep('form')} />}
      {step === 'done' && <DoneStep {...account} onSignIn={signIn} />}
    </FormScreen>
  );
}

const styles = themedStyles(() => ({
  content: { justifyContent: 'center', gap: Spacing.lg, padding: Spacing.lg },
}));
