import { StackActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { auth, type ResetIdentifier } from '../../../api/auth';
import { buildSettings } from '../../../buildSettings';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { alert } from '../../../platform/device/alert';
import { haptic } from '../../../utils/haptic';
import { looksLikeEmail } from '../../../utils/looksLikeEmail';
import { PHONE_EXAMPLE } from '../../../utils/phone';
import { cellsOf, CODE_LENGTH } from '../shared/codeCells';

const PHONE = /^[\d+\s()-]{7,20}$/;
const SHORTEST_PASSWORD = 8;

const failure = (error: unknown) =>
  (error instanceof Error && error.message) || 'Connexion indisponible';

export function usePasswordReset() {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [step, setStep] = useState<1 | 2 | 3>(1);
  const [typed, setIdentifier] = useState('');
  const identifier = typed.trim();
  const [isEmail, setIsEmail] = useState(false);
  const [resetToken, setResetToken] = useState<string>();
  const [cells, setCells] = useState(() => cellsOf(''));
  const [password, setPassword] = useState('');

  const refuse = (message: string) => {
    void haptic('warning');
    showToast(message, 'error');
  };
  const isAddress = looksLikeEmail(identifier);
  const member: ResetIdentifier = isAddress ? { email: identifier } : { phone: identifier };
  const keepToken = (data?: { resetToken?: string }) => {
    if (data?.resetToken) setResetToken(data.resetToken);
  };

  const sendCode = async () => {
    if (!identifier) return refuse('Veuillez saisir votre téléphone ou email');
    if (!isAddress && !PHONE.test(identifier)) {
      return refuse(`Format invalide. Ex: ${PHONE_EXAMPLE} ou ${buildSettings.emailExample}`);
    }
    setIdentifier(identifier);
    setIsEmail(isAddress);
    void haptic('medium');
    const texts = { feel: 'success', refusal: 'Erreur, réessayez', failure } as const;
    const answer = await send(() => auth.forgotPassword(member), texts);
    if (!answer) return;
    showToast(answer.message || 'Code envoyé par SMS et email', 'success');
    keepToken(answer.data);
    setStep(2);
  };

  const sendAgain = async () => {
    const texts = { key: 'again', done: 'Code renvoyé', failure };
    keepToken((await send(() => auth.forgotPassword(member), texts))?.data);
  };

  const checkCode = async (filledIn?: string) => {
    const code = filledIn ?? cells.join('');
    if (code.length < CODE_LENGTH) return refuse('Code incomplet (6 chiffres requis)');
    // A key for each code: a code that the phone fills in does not wait for the answer about a typed one.
    const texts = {
      key: code,
      feel: 'select',
      refusal: 'Code incorrect ou expiré.',
      failure,
    } as const;
    const answer = await send(() => auth.verifyResetCode(member, code), texts);
    if (!answer) return;
    keepToken(answer.data);
    setStep(3);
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
    const refusal = 'Erreur, vérifiez votre code';
    const reset = { resetToken, code, newPassword: password };
    const answer = await send(
      async () => {
        const outcome = await auth.resetPassword(reset);
        // The refusal is about the code, which has its own step, or about the password.
        if (!outcome.success && /\bcode\b/i.test(outcome.message || refusal)) setStep(2);
        return outcome;
      },
      { feel: 'success', refusal, failure },
    );
    if (!answer) return;
    alert(
      'Mot de passe réinitialisé',
      'Vous pouvez maintenant vous connecter avec votre nouveau mot de passe.',
      [{ text: 'Se connecter', onPress: openLogin }],
    );
  };

  const openLogin = () => {
    if (navigation.isFocused()) navigation.dispatch(StackActions.popTo('Login'));
  };

  return {
    step,
    identifier: typed,
    setIdentifier,
    /** Whether the code was sent by e-mail. */
    isEmail,
    cells,
    setCells,
    password,
    setPassword,
    isBusy: isBusy(),
    sendCode,
    sendAgain,
    checkCode,
    savePassword,
  };
}
