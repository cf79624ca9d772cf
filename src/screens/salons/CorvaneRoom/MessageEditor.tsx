import { useState } from 'react';
import { View } from 'react-native';

import { drafts } from '../../../api/client/drafts';
import { parseJson } from '../../../api/client/parseJson';
import { Button } from '../../../components/buttons/Button';
import { GrowingField } from '../../../components/inputs/GrowingField';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

interface Props {
  /** The message's uuid. The phone keeps an unfinished correction under it. */
  uuid: string;
  text: string;
  onSave: (typed: string) => Promise<unknown>;
  onCancel: () => void;
}

interface Correction {
  original: string;
  typed: string;
}

export function MessageEditor({ uuid, text, onSave, onCancel }: Props) {
  const [original] = useState(text);
  const [typed, setTyped] = useState(() => {
    const draft = parseJson(drafts.get(uuid) ?? '') as Correction | undefined;
    // The message may have been corrected by somebody else since.
    return draft?.original === original ? draft.typed : original;
  });
  const write = (next: string) => {
    setTyped(next);
    drafts.set(uuid, JSON.stringify({ original, typed: next } satisfies Correction));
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
