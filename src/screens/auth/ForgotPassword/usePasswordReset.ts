import { StackActions } from '@react-navigation/native';
import { useState } from 'react';

import { auth, type ResetIdentifier } from '../../../api/auth';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';
import { alert } from '../../../platform/alert';
import { settings } from '../../../settings';
import { haptic, type HapticKind } from '../../../utils/haptic';
import { PHONE_EXAMPLE } from '../../../utils/phone';
import { cellsOf, CODE_LENGTH } from '../shared/codeCells';

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
const PHONE = /^[\d+\s()-]{7,20}$/;
const SHORTEST_PASSWORD = 8;

export type PasswordResetState = ReturnType<typeof usePasswordReset>;

/** From the identifier to the code, and from the code to the new password. */
export function usePasswordReset() {
  const navigation = useAppNavigation();
  const { showToast } = useToast();
  const [step, setStep] = useState<1 | 2 | 3>(1);
  const [identifier, setIdentifier] = useState('');
  const [kind, setKind] = useState<'phone' | 'email'>('phone');
  const [resetToken, setResetToken] = useState<string>();
  const [cells, setCells] = useState(() => cellsOf(''));
  const [password, setPassword] = useState('');
  const [requests, setRequests] = useState(0);

  const refuse = (message: string, feeling: HapticKind = 'warning') => {
    void haptic(feeling);
    showToast(message, 'error');
  };
  const as = (sentKind: typeof kind): ResetIdentifier =>
    sentKind === 'email' ? { email: identifier } : { phone: identifier };
  const keep = (data?: { resetToken?: string }) => {
    if (data?.resetToken) setResetToken(data.resetToken);
  };
  const whileBusy = async (
    request: () => Promise<void>,
    fail = (message: string) => refuse(message, 'error'),
  ) => {
    setRequests((count) => count + 1);
    try {
      await request();
    } catch (error) {
      fail((error instanceof Error && error.message) || 'Connexion indisponible');
    }
    setRequests((count) => count - 1);
  };

  const sendCode = async () => {
    if (!identifier.trim()) return refuse('Veuillez saisir votre téléphone ou email');
    const isEmail = EMAIL.test(identifier);
    if (!isEmail && !PHONE.test(identifier)) {
      return refuse(`Format invalide. Ex: ${PHONE_EXAMPLE} ou ${settings.emailExample}`);
    }
    const newKind = isEmail ? 'email' : 'phone';
    setKind(newKind);
    void haptic('medium');
    await whileBusy(async () => {
      const { success, message, data } = await auth.forgotPassword(as(newKind));
      if (!success) return refuse(message || 'Erreur, réessayez', 'error');
      void haptic('success');
      showToast(message || 'Code envoyé par SMS et email', 'success');
      keep(data);
      setStep(2);
    });
  };

  const sendAgain = () => {
    const fail = (message: string) => void showToast(message, 'error');
    return whileBusy(async () => {
      const { success, message, data } = await auth.forgotPassword(as(kind));
      if (!success) return fail(message || 'Erreur');
      showToast('Code renvoyé', 'success');
      keep(data);
    }, fail);
  };

  const checkCode = async (code = cells.join('')) => {
    if (code.length < CODE_LENGTH) return refuse('Code incomplet (6 chiffres requis)');
    await whileBusy(async () => {
      const { success, message, data } = await auth.verifyResetCode(as(kind), code);
      if (!success) return refuse(message || 'Code incorrect ou expiré.', 'error');
      void haptic('select');
      keep(data);
      setStep(3);
    });
  };

  const savePassword = async () => {
    if (password.length < SHORTEST_PASSWORD) {
      return refuse('Mot de passe : 8 caractères minimum');
    }
    if (!resetToken) {
      setStep(1);
      return refuse('Session expirée, veuillez recommencer');
    }
    const code = cells.join('');
    if (code.length < CODE_LENGTH) {
      setStep(2);
      return refuse('Code incomplet');
    }
    void haptic('medium');
    await whileBusy(async () => {
      const { success, message } = await auth.resetPassword(resetToken, code, password);
      if (!success) return refuse(message || 'Erreur, vérifiez votre code', 'error');
      void haptic('success');
      alert(
        'Mot de passe réinitialisé',
        'Vous pouvez maintenant vous connecter avec votre nouveau mot de passe.',
        [{ text: 'Se connecter', onPress: openLogin }],
      );
    });
  };

  const openLogin = () => {
    // Whoever went back meanwhile is there already.
    if (navigation.isFocused()) navigation.dispatch(StackActions.popTo('Login'));
  };

  return {
    step,
    identifier,
    setIdentifier,
    kind,
    cells,
    setCells,
    password,
    setPassword,
    isBusy: requests > 0,
    sendCode,
    sendAgain,
    checkCode,
    savePassword,
  };
}
