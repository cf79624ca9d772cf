import { Text, View } from 'react-native';

import type { TransferTarget } from '../../../api/transfers';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { RECEIVERS, type ReceiverKind, type Receivers } from './useReceivers';

const EMPTY = {
  depot: 'Aucun point relais disponible.',
  relay: 'Aucun autre membre relais disponible.',
  member: "Aucun ami disponible. Ajoutez des amis depuis l'écran Amis.",
};

interface Props {
  receivers: Receivers;
  kind: ReceiverKind;
  receiver: TransferTarget['toId'];
  disabled: boolean;
  onChoose: (kind: ReceiverKind, receiver: TransferTarget['toId']) => void;
}

export function TransferReceiver({ receivers, kind, receiver, disabled, onChoose }: Props) {
  return (
    <>
      <ChipGroup
        title="Type de récepteur"
        isTitleHidden
        role="radio"
        options={RECEIVERS}
        chosen={kind}
        disabled={disabled}
        onPress={(next) => onChoose(next, null)}
      />
      {kind === 'org' ? (
        <Text style={texts.small}>
          Le transfert sera adressé au siège Tezi Varandel. Aucune sélection requise.
        </Text>
      ) : receivers.isLoading ? (
        <View style={layout.row}>
          <Spinner />
          <Text style={texts.small}>Chargement des récepteurs…</Text>
        </View>
      ) : !receivers.records[kind].data ? (
        <LoadFailure record={receivers.records[kind]} />
      ) : receivers[kind].length === 0 ? (
        <Text style={[texts.small, texts.italic]}>{EMPTY[kind]}</Text>
      ) : (
        <View role="radiogroup" style={layout.stack}>
          {receivers[kind].map(({ key, id, name, detail }) => (
            <ChoiceRow
              key={key}
              title={name}
              detail={detail}
              disabled={disabled}
              isChosen={id !== undefined && id === receiver}
              onPress={() => onChoose(kind, id ?? null)}
            />
          ))}
        </View>
      )}
    </>
  );
}
