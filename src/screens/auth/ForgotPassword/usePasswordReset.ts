import { StackActions } from '@react-navigation/native';
import { useState } from 'react';

import { auth, type ResetIdentifier } from '../../../api/auth';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';
import { alert } from '../../../platform/alert';
import { settings } from '../../../settings';
import { haptic } from '../../../utils/haptic';
import { looksLikeEmail } from '../../../utils/looksLikeEmail';
import { PHONE_EXAMPLE } from '../../../utils/phone';
import { cellsOf, CODE_LENGTH } from '../shared/codeCells';

const PHONE = /^[\d+\s()-]{7,20}$/;
const SHORTEST_PASSWORD = 8;

const failure = (error: unknown) =>
  (error instanceof Error && error.message) || 'Connexion indisponible';

export type PasswordReset = ReturnType<typeof usePasswordReset>;

/** From the identifier to the code, and from the code to the new password. */
export function usePasswordReset() {
  const navigation = useAppNavigation();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [step, setStep] = useState<1 | 2 | 3>(1);
  const [identifier, setIdentifier] = useState('');
  const [kind, setKind] = useState<'phone' | 'email'>('phone');
  const [resetToken, setResetToken] = useState<string>();
  const [cells, setCells] = useState(() => cellsOf(''));
  const [password, setPassword] = useState('');

  const refuse = (message: string) => {
    void haptic('warning');
    showToast(message, 'error');
  };
  const as = (sentKind: typeof kind): ResetIdentifier =>
    sentKind === 'email' ? { email: identifier } : { phone: identifier };
  const keep = (data?: { resetToken?: string }) => {
    if (data?.resetToken) setResetToken(data.resetToken);
  };

  const sendCode = async () => {
    if (!identifier.trim()) return refuse('Veuillez saisir votre téléphone ou email');
    const isEmail = looksLikeEmail(identifier);
    if (!isEmail && !PHONE.test(identifier)) {
      return refuse(`Format invalide. Ex: ${PHONE_EXAMPLE} ou ${settings.emailExample}`);
    }
    const newKind = isEmail ? 'email' : 'phone';
    setKind(newKind);
    void haptic('medium');
    const texts = { feel: 'success', refusal: 'Erreur, réessayez', failure } as const;
    const answer = await send(() => auth.forgotPassword(as(newKind)), texts);
    if (!answer) return;
    showToast(answer.message || 'Code envoyé par SMS et email', 'success');
    keep(answer.data);
    setStep(2);
  };

  const sendAgain = async () => {
    const texts = { key: 'again', done: 'Code renvoyé', failure };
    keep((await send(() => auth.forgotPassword(as(kind)), texts))?.data);
  };

  const checkCode = async (code = cells.join('')) => {
    if (code.length < CODE_LENGTH) return refuse('Code incomplet (6 chiffres requis)');
    // A code that the phone fills in is checked beside one that was typed.
    const texts = { key: code, feel: 'select', refusal: 'Code incorrect ou expiré.', failure } as const;
    const answer = await send(() => auth.verifyResetCode(as(kind), code), texts);
    if (!answer) return;
    keep(answer.data);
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
    const texts = { feel: 'success', refusal: 'Erreur, vérifiez votre code', failure } as const;
    const answer = await send(() => auth.resetPassword(resetToken, code, password), texts);
    if (!answer) return;
    alert(
      'Mot de passe réinitialisé',
      'Vous pouvez maintenant vous connecter avec votre nouveau mot de passe.',
      [{ text: 'Se connecter', onPress: openLogin }],
    );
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
    isBusy: isBusy(),
    sendCode,
    sendAgain,
    checkCode,
    savePassword,
  };
}
