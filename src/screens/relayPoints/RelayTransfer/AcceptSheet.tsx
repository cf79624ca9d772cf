import { Text, View } from 'react-native';

import { Input } from '../../../components/inputs/Input';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { layout, texts } from '../../../theme/texts';
import type { Unit } from './useRelayTransfer';

interface Props {
  unit: Unit | null;
  isBusy: boolean;
  onClose: () => void;
  onAccept: (unit: Unit, message: string) => Promise<unknown>;
}

export function AcceptSheet({ unit, isBusy, onClose, onAccept }: Props) {
  const [{ message }, change, shown] = useSheetForm(unit, () => ({ message: '' }));
  return (
    <FormSheet
      visible={!!unit}
      title="Accepter le transfert"
      maxHeight="90%"
      showCloseBtn={false}
      staysOnOutsideTap={false}
      onClose={onClose}
      confirm={{
        icon: 'check',
        label: 'Confirmer la réception',
        loading: isBusy,
        onPress: () => unit && onAccept(unit, message),
      }}
    >
      {shown && (
        <View>
          <Text style={texts.heading}>{shown.book_title}</Text>
          <Text style={texts.small}>{`${shown.from_depot_name} → ${shown.to_depot_name}`}</Text>
        </View>
      )}
      <Input
        label="Message (optionnel)"
        placeholder="Disponible à partir de lundi…"
        editable={!isBusy}
        value={message}
        onChangeText={(text) => change({ message: text })}
        style={layout.field}
      />
    </FormSheet>
  );
}
