import { ScrollView, Text, View } from 'react-native';

import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { Input } from '../../../components/inputs/Input';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import type { Unit } from './useRelayTransfer';

interface Props {
  /** Open while there is one. */
  unit: Unit | null;
  isBusy: boolean;
  onClose: () => void;
  onAccept: (unit: Unit, message: string) => Promise<unknown>;
}

/** Takes a book that another relay point offers. */
export function AcceptSheet({ unit, isBusy, onClose, onAccept }: Props) {
  const [{ message }, change, shown] = useSheetForm(unit, () => ({ message: '' }));
  return (
    <BottomSheet
      visible={!!unit}
      title="Accepter le transfert"
      maxHeight="90%"
      locked={isBusy}
      showCloseBtn={false}
      onClose={onClose}
      footer={
        <ConfirmButtons
          icon="check"
          label="Confirmer la réception"
          width={2}
          loading={isBusy}
          onPress={() => unit && onAccept(unit, message)}
          onCancel={onClose}
          cannotCancel={isBusy}
        />
      }
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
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
          style={styles.field}
        />
      </ScrollView>
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.xs },
  field: { marginBottom: 0 },
}));
