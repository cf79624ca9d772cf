import { useState } from 'react';
import { ScrollView, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { PageButton } from '../../../components/buttons/PageButton';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { ReceiverChoice, type ChosenReceiver } from './ReceiverChoice';
import { ReceiverTypes, type ReturnType } from './ReceiverTypes';
import type { SelfKeep } from './OwnPlaces';
import { useReceivers } from './useReceivers';
import type { Receiver } from './ReturnSheet';

interface FormProps {
  bookTitle?: string | null;
  /** A receiver chosen before the sheet opened. */
  preset?: Receiver | null;
  onClose: () => void;
  onGenerateQR: (receiver: Receiver) => void;
  /** For relay members: the book goes back into the stock of their own relay point. */
  onSelfReturn: () => void;
  /** For relay members: the copy stays with them. */
  onSelfKeep: () => void;
  isRelayMember?: boolean;
  canSelfReturn?: boolean;
  selfKeep?: SelfKeep;
  /** A choice is being carried out. */
  submitting?: boolean;
}

interface Props extends FormProps {
  visible: boolean;
  onClosed?: () => void;
}

/** Gives a book back to a receiver chosen by kind and name, whenever it is open. */
export function ReturnModal({ visible, onClosed, ...form }: Props) {
  return (
    <BottomSheet
      visible={visible}
      title="Retourner le livre"
      maxHeight="90%"
      showCloseBtn={false}
      onClose={form.onClose}
      onClosed={onClosed}
    >
      <ReturnForm {...form} />
    </BottomSheet>
  );
}

function ReturnForm({
  bookTitle,
  preset,
  onClose,
  onGenerateQR,
  onSelfReturn,
  onSelfKeep,
  isRelayMember = false,
  canSelfReturn = false,
  selfKeep = {},
  submitting = false,
}: FormProps) {
  const { bottom } = useSafeAreaInsets();
  const receivers = useReceivers();
  const [type, setType] = useState<ReturnType>(preset?.type === 'member' ? 'member' : 'depot');
  const [receiver, setReceiver] = useState<ChosenReceiver | null>(
    preset?.id ? { id: preset.id, name: preset.name } : null,
  );
  const isToOthers = type === 'depot' || type === 'member';

  const submit = () => {
    if (type === 'self') onSelfReturn();
    else if (type === 'selfKeep') onSelfKeep();
    else if (receiver) onGenerateQR({ type, id: receiver.id, name: receiver.name ?? '' });
  };
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.body, { paddingBottom: 40 + (bottom || 34) }]}
    >
      <Text style={styles.book}>{bookTitle}</Text>
      <ReceiverTypes
        chosen={type}
        onChoose={(next) => {
          setType(next);
          setReceiver(null);
        }}
        {...{ isRelayMember, canSelfReturn, selfKeep }}
      />
      {isToOthers && (
        <ReceiverChoice {...receivers} type={type} chosen={receiver} onChoose={setReceiver} />
      )}
      <PageButton
        {...submitTexts(type, selfKeep)}
        disabled={isToOthers ? !receiver : type === 'selfKeep' && selfKeep.blocked}
        loading={submitting}
        onPress={submit}
      />
      <OutlineButton
        label="Annuler"
        accessibilityLabel="Annuler et fermer le modal de retour"
        onPress={onClose}
      />
      <Text style={styles.version}>Interface v2.4.45</Text>
    </ScrollView>
  );
}

function submitTexts(type: ReturnType, { blocked, queueCount = 0 }: SelfKeep) {
  if (type === 'self') {
    return {
      icon: 'package',
      label: 'Clôturer — remettre en stock',
      accessibilityLabel:
        "Clôturer l'emprunt et remettre l'exemplaire en stock dans mon point relais",
    };
  }
  if (type !== 'selfKeep') {
    return {
      icon: 'qr-code',
      label: 'Générer QR de retour',
      accessibilityLabel: 'Générer le QR code de retour à présenter au récepteur',
    };
  }
  return blocked
    ? {
        icon: 'book',
        label: "Clôturer — indisponible (file d'attente)",
        accessibilityLabel: `Clôture impossible : ${queueCount} membre(s) attendent ce livre`,
      }
    : {
        icon: 'book',
        label: 'Clôturer — je deviens détenteur',
        accessibilityLabel: "Clôturer l'emprunt et devenir le détenteur de l'exemplaire",
      };
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, paddingTop: Spacing.xs, paddingHorizontal: Spacing.md },
  book: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  version: {
    color: Colors.textFaint,
    fontFamily: Typography.sans,
    fontSize: 11,
    textAlign: 'center',
  },
}));
