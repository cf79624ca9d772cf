import { useState } from 'react';
import { Text } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { texts } from '../../../theme/texts';
import { Colors } from '../../../theme/tokens';
import { useReturning, type Receiver, type Returning } from '../returning/useReturning';
import { loanTitle } from '../shared/loanTexts';
import { ReceiverChoice, type ChosenReceiver } from './ReceiverChoice';
import { ReceiverTypes, type Destination } from './ReceiverTypes';

interface Props {
  loan: Borrow | null;
  preset?: Receiver | null;
  onClose: () => void;
  onReturned: (uuid: string) => void;
}

export function ReturnModal({ loan, preset, onClose, onReturned }: Props) {
  const returning = useReturning({ loan, onClose, onReturned });
  return (
    <BottomSheet
      visible={!!loan}
      title="Retourner le livre"
      maxHeight="90%"
      showCloseBtn={false}
      closesWithPage
      onClose={onClose}
      spaceBelow={40}
    >
      <ReturnForm
        title={loan ? loanTitle(loan) : ''}
        preset={preset}
        returning={returning}
        onCancel={onClose}
      />
    </BottomSheet>
  );
}

interface FormProps {
  title: string;
  preset?: Receiver | null;
  returning: Returning;
  onCancel: () => void;
}

function ReturnForm({ title, preset, returning, onCancel }: FormProps) {
  const { isRelayMember, canSelfReturn, selfKeep, isSubmitting } = returning;
  const [type, setType] = useState<Destination>(preset?.type === 'member' ? 'member' : 'depot');
  const [receiver, setReceiver] = useState<ChosenReceiver | null>(
    preset?.id ? { id: preset.id, name: preset.name } : null,
  );
  const isToOthers = type === 'depot' || type === 'member';

  const submit = () => {
    if (type === 'self') returning.selfReturn();
    else if (type === 'selfKeep') returning.keep();
    else if (receiver) returning.returnTo({ type, id: receiver.id, name: receiver.name ?? '' });
  };
  return (
    <>
      <Text style={texts.muted}>{title}</Text>
      <ReceiverTypes
        chosen={type}
        onChoose={(next) => {
          setType(next);
          setReceiver(null);
        }}
        {...{ isRelayMember, canSelfReturn, selfKeep }}
      />
      {isToOthers && <ReceiverChoice type={type} chosen={receiver} onChoose={setReceiver} />}
      <GoldButton
        {...submitTexts(type, selfKeep)}
        disabled={isToOthers ? !receiver : type === 'selfKeep' && selfKeep.blocked}
        loading={isSubmitting}
        onPress={submit}
      />
      <OutlineButton
        label="Annuler"
        accessibilityLabel="Annuler et fermer le modal de retour"
        onPress={onCancel}
      />
      <Text style={[texts.fine, texts.centred, { color: Colors.textFaint }]}>
        Interface v2.4.45
      </Text>
    </>
  );
}

function submitTexts(type: Destination, { blocked, queueCount }: Returning['selfKeep']) {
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
