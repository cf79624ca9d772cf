import { useState } from 'react';
import { View } from 'react-native';

import { unsentTexts } from '../../../api/client/unsentTexts';
import { Button } from '../../../components/buttons/Button';
import { GrowingField } from '../../../components/inputs/GrowingField';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

interface Props {
  /** The message's key at the service. */
  uuid: string;
  text: string;
  onSave: (typed: string) => Promise<unknown>;
  onCancel: () => void;
}

export function MessageEditor({ uuid, text, onSave, onCancel }: Props) {
  const [typed, setTyped] = useState(() => unsentTexts.get(uuid) ?? text);
  const write = (next: string) => {
    setTyped(next);
    unsentTexts.set(uuid, next);
  };
  return (
    <View style={styles.editor}>
      <GrowingField
        autoFocus
        value={typed}
        onChangeText={write}
        maxLength={2000}
        minHeight={60}
        placeholder="Modifier le message..."
      />
      <View style={styles.buttons}>
        <Button
          look="outline"
          size="card"
          label="Annuler"
          accessibilityLabel="Annuler la modification"
          onPress={onCancel}
        />
        <Button
          size="card"
          label="Enregistrer"
          accessibilityLabel="Enregistrer la modification"
          onPress={() => onSave(typed)}
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  editor: { alignSelf: 'stretch', gap: Spacing.sm, marginTop: Spacing.xs },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: Spacing.sm },
}));
