import { useRef, useState } from 'react';
import { Text, type TextInput } from 'react-native';

import { auth } from '../../../api/auth';
import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { Touch } from '../../../components/buttons/Touch';
import { Input } from '../../../components/inputs/Input';
import { PasswordInput } from '../../../components/inputs/PasswordInput';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';

interface Props {
  visible: boolean;
  onClose: () => void;
  onSuccess: () => void;
}

const EMPTY = {
  current: '',
  next: '',
  repeated: '',
  code: '',
  /** The service's message when it has sent a code. The sheet then asks for the code. */
  sent: '',
};
type Entries = typeof EMPTY;

const STRONG = /^(?=.*[A-Za-z])(?=.*\d).{8,}$/;
const CODE_LENGTH = 6;
const SHORTEST_CODE = 4;

function mistakeIn({ current, next, repeated }: Entries): string | null {
  if (!current.trim()) return 'Saisissez votre mot de passe actuel.';
  if (!STRONG.test(next)) {
    return 'Le nouveau mot de passe doit faire au moins 8 caractères, avec 1 lettre et 1 chiffre.';
  }
  if (repeated !== next) return 'La confirmation ne correspond pas au nouveau mot de passe.';
  if (next === current) return "Le nouveau mot de passe doit être différent de l'actuel.";
  return null;
}

const failureOr = (text: string) => (error: unknown) => (error as Error).message || text;

export function ChangePasswordModal({ visible, onClose, onSuccess }: Props) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [entries, setEntries] = useState(EMPTY);
  const { current, next, code, sent } = entries;
  const isSending = isBusy();
  const change = (changes: Partial<Entries>) => setEntries((known) => ({ ...known, ...changes }));

  const close = () => {
    setEntries(EMPTY);
    onClose();
  };
  const requestCode = async () => {
    const mistake = mistakeIn(entries);
    if (mistake) {
      showToast(mistake, 'error');
      return;
    }
    const answer = await send(() => auth.requestPasswordCode(current, next), {
      refusal: "Impossible d'envoyer le code. Réessayez plus tard.",
      failure: failureOr('Erreur réseau. Vérifiez votre connexion.'),
    });
    if (!answer) return;
    const message = answer.message || 'Code envoyé par SMS.';
    showToast(message);
    // A sheet that was closed meanwhile starts anew.
    setEntries((known) => (known.next === next ? { ...known, sent: message } : known));
  };
  const requestAgain = async () => {
    const answer = await send(() => auth.requestPasswordCode(current, next), {
      refusal: 'Impossible de renvoyer un code pour le moment.',
      failure: failureOr('Erreur réseau.'),
    });
    if (!answer) return;
    showToast(answer.message || 'Nouveau code envoyé.');
    change({ code: '' });
  };
  const confirm = async () => {
    if (code.length < SHORTEST_CODE) {
      showToast('Saisissez le code reçu par SMS.', 'error');
      return;
    }
    const answer = await send(() => auth.changePassword(next, code), {
      refusal: 'Code incorrect ou expiré.',
      failure: failureOr('Erreur réseau. Vérifiez votre connexion.'),
    });
    if (!answer) return;
    showToast(answer.message || 'Mot de passe modifié avec succès.');
    onSuccess();
    close();
  };

  return (
    <BottomSheet
      staysOnOutsideTap={entries !== EMPTY}
      visible={visible}
      title={sent ? 'Confirmation par SMS' : 'Changer mon mot de passe'}
      maxHeight="92%"
      locked={isSending}
      closeLabel="Fermer le modal de changement de mot de passe"
      onClose={close}
      footer={
        sent ? (
          <ConfirmButtons
            label="Confirmer"
            accessibilityLabel={isSending ? 'Confirmation en cours' : 'Confirmer avec le code reçu'}
            loading={isSending}
            onPress={confirm}
            cancelLabel="Retour"
            cancelAccessibilityLabel="Retour au formulaire"
            cannotCancel={isSending}
            onCancel={() => change({ sent: '', code: '' })}
          />
        ) : (
          <ConfirmButtons
            label="Recevoir le code"
            accessibilityLabel={
              isSending ? 'Envoi du code en cours' : 'Recevoir le code de confirmation par SMS'
            }
            loading={isSending}
            onPress={requestCode}
            cancelAccessibilityLabel="Annuler le changement de mot de passe"
            cannotCancel={isSending}
            onCancel={close}
          />
        )
      }
    >
      {sent ? (
        <>
          <Text style={texts.muted}>{sent}</Text>
          <Input
            label="Code de confirmation"
            accessibilityLabel="Code de confirmation reçu par SMS"
            placeholder="Code à 6 chiffres"
            keyboardType="number-pad"
            autoComplete="one-time-code"
            returnKeyType="done"
            // An iPhone's number keyboard has no return key. React Native adds one above it, in English by default.
            inputAccessoryViewButtonLabel="Terminé"
            value={code}
            onChangeText={(text) => change({ code: text.replace(/\D/g, '').slice(0, CODE_LENGTH) })}
            editable={!isSending}
            style={layout.field}
          />
          <Touch
            label="Renvoyer le code par SMS"
            disabled={isSending}
            onPress={requestAgain}
            style={[styles.again, isSending && styles.faded]}
          >
            <Text style={texts.link}>Je n&apos;ai rien reçu — renvoyer le code</Text>
          </Touch>
        </>
      ) : (
        <Passwords entries={entries} isClosed={isSending} onChange={change} />
      )}
    </BottomSheet>
  );
}

interface PasswordsProps {
  entries: Entries;
  isClosed: boolean;
  onChange: (changes: Partial<Entries>) => void;
}

function Passwords({ entries, isClosed, onChange }: PasswordsProps) {
  const next = useRef<TextInput>(null);
  const repeated = useRef<TextInput>(null);
  const field = (name: 'current' | 'next' | 'repeated') => ({
    value: entries[name],
    onChangeText: (text: string) => onChange({ [name]: text }),
    editable: !isClosed,
    style: layout.field,
    inputStyle: styles.password,
  });
  return (
    <>
      <PasswordInput
        {...field('current')}
        label="Mot de passe actuel"
        eyeLabel="mot de passe actuel"
        placeholder="Votre mot de passe actuel"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => next.current?.focus()}
      />
      <PasswordInput
        {...field('next')}
        ref={next}
        label="Nouveau mot de passe"
        eyeLabel="nouveau mot de passe"
        placeholder="Min. 8 caractères, 1 lettre et 1 chiffre"
        autoComplete="new-password"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => repeated.current?.focus()}
      />
      <PasswordInput
        {...field('repeated')}
        ref={repeated}
        label="Confirmer le nouveau mot de passe"
        eyeLabel="nouveau mot de passe répété"
        accessibilityLabel="Confirmation du nouveau mot de passe"
        placeholder="Ressaisissez le nouveau mot de passe"
        autoComplete="new-password"
        returnKeyType="done"
      />
    </>
  );
}

const styles = themedStyles(() => ({
  // Closer letters: the placeholders fit a small phone.
  password: { letterSpacing: -0.6 },
  again: { alignSelf: 'flex-start', minHeight: MIN_TAP_SIZE, justifyContent: 'center' },
  faded: { opacity: 0.6 },
}));
