import { Platform, Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useSheetState } from '../../../hooks/useSheetEntries';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { IsbnInput } from '../shared/IsbnInput';

interface Props {
  visible: boolean;
  /** Closes the whole page, or gives false for a text that is no ISBN. */
  accept: (text: string) => boolean;
  onClose: () => void;
}

export const TypedIsbnDialog = ({ visible, accept, onClose }: Props) => (
  <CenteredDialog visible={visible} label="Saisir l'ISBN" onClose={onClose} style={styles.box}>
    <IsbnForm accept={accept} onClose={onClose} />
  </CenteredDialog>
);

function IsbnForm({ accept, onClose }: Omit<Props, 'visible'>) {
  const [text, setText] = useSheetState('isbn', () => '');
  const submit = () => {
    if (!accept(text)) TeziAlert.show('ISBN invalide', "L'ISBN doit comporter 10 ou 13 chiffres.");
  };
  return (
    <>
      <Text {...a11yHdr()} style={texts.title}>
        {"Saisir l'ISBN"}
      </Text>
      <Text style={texts.muted}>
        {"Saisissez l'ISBN à 10 ou 13 chiffres (chiffres et X uniquement)."}
      </Text>
      <IsbnInput
        autoFocus
        accessibilityLabel="ISBN (10 ou 13 chiffres)"
        placeholder="ex : 9782841729853"
        value={text}
        onChangeText={setText}
        onSubmitEditing={submit}
        inputStyle={styles.digits}
      />
      <View style={styles.buttons}>
        <Button look="outline" label="Annuler" onPress={onClose} style={layout.fill} />
        <Button
          label="Valider"
          accessibilityLabel="Valider l'ISBN saisi"
          onPress={submit}
          style={layout.fill}
        />
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  box: {
    maxWidth: 360,
    gap: 12,
    padding: Spacing.lg,
  },
  digits: {
    fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
    fontSize: 16,
  },
  buttons: { flexDirection: 'row', gap: 12 },
}));
