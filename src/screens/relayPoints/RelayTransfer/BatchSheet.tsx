import { useState } from 'react';
import { Text, View } from 'react-native';

import { relayTransfers, type BatchType } from '../../../api/transfers';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Notice } from '../../../components/notices/Notice';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { toneColors } from '../../../theme/tones';
import { counted } from '../../../utils/counted';
import { BATCH_TYPES, batchType } from './batchTypes';
import { NewTransferSheet } from './NewTransferSheet';
import { copyKey, useNewTransfer } from './useNewTransfer';

interface Props {
  depotId: number;
  visible: boolean;
  onClose: () => void;
}

const NEAREST = BATCH_TYPES[0].key;

export function BatchSheet({ depotId, visible, onClose }: Props) {
  const form = useNewTransfer(depotId, visible);
  const [type, setType] = useState<BatchType>(NEAREST);
  const { to } = form;
  const count = form.chosen.length;

  const send = async () => {
    if (!to) return;
    const isDone = await form.submit((note) =>
      relayTransfers.sendBatch(depotId, {
        copyUuids: form.chosen.map(copyKey),
        toDepotId: to.id,
        transferType: type,
        note,
      }),
    );
    if (!isDone) return;
    setType(NEAREST);
    onClose();
  };
  return (
    <NewTransferSheet
      visible={visible}
      onClose={onClose}
      title="Initier un lot"
      form={form}
      booksTitle={count > 0 ? `Livres (${counted(count, 'sélectionné')})` : 'Livres'}
      isBatch
      notePlaceholder="Mode d'expédition…"
      sendLabel={`Créer le lot (${counted(count, 'livre')})`}
      sendAccessibilityLabel={`Créer le lot de ${count} livre(s)`}
      missing={
        (count === 0 && 'Sélectionnez au moins un livre.') ||
        (!to && 'Choisissez un dépôt destinataire.')
      }
      onSend={send}
    >
      <TypeChoice type={type} disabled={form.isSending} onChange={setType} />
    </NewTransferSheet>
  );
}

interface TypeChoiceProps {
  type: BatchType;
  disabled: boolean;
  onChange: (type: BatchType) => void;
}

function TypeChoice({ type, disabled, onChange }: TypeChoiceProps) {
  return (
    <View style={layout.stack}>
      <SectionTitle look="capitals">Type de transfert</SectionTitle>
      {BATCH_TYPES.map(({ key, label, icon, delay, examples, tone }) => {
        const isChosen = key === type;
        return (
          <ChoiceRow
            key={key}
            icon={icon}
            mark="ring"
            tone={tone}
            title={label}
            detail={`Ex: ${examples.map(([from, to]) => `${from} → ${to}`).join(' | ')}`}
            badge={
              <Text
                style={[texts.fine, styles.delay, isChosen && { color: toneColors(tone).text }]}
              >
                {delay}
              </Text>
            }
            isChosen={isChosen}
            disabled={disabled}
            onPress={() => onChange(key)}
            accessibilityLabel={`Type de transfert : ${label}`}
          />
        );
      })}
      <Notice
        tone="info"
        icon="clock"
        title={`Délai : ${batchType(type).delay}`}
        text="Code QR transmissible par WhatsApp ou SMS."
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  delay: { marginLeft: 'auto' },
}));
