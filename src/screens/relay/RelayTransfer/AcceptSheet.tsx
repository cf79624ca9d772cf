import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { Input } from '../../../components/inputs/Input';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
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
  const [typed, setTyped] = useState({ unit, message: '' });
  // Each opening starts with an empty message.
  if (typed.unit !== unit) setTyped({ unit, message: '' });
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
          onPress={() => unit && onAccept(unit, typed.message)}
          onCancel={onClose}
          cannotCancel={isBusy}
        />
      }
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        {unit && (
          <View>
            <Text style={texts.heading}>{unit.book_title}</Text>
            <Text style={texts.small}>{`${unit.from_depot_name} → ${unit.to_depot_name}`}</Text>
          </View>
        )}
        <Input
          label="Message (optionnel)"
          placeholder="Disponible à partir de lundi…"
          editable={!isBusy}
          value={typed.message}
          onChangeText={(message) => setTyped({ unit, message })}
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
