import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Notice } from '../../../components/notices/Notice';
import { FormScreen } from '../../../components/pages/FormScreen';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { alert } from '../../../platform/device/alert';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { BookIdentification } from './BookIdentification';
import { useDeclaration } from './useDeclaration';

const SENT =
  "Votre déclaration de prêt rétroactif a été enregistrée.\n\nL'administrateur va l'examiner. Vous recevrez une notification après approbation.";

/** Declares a loan that was made outside the app, so that its book enters the catalogue. */
export function DeclareRetroactiveLoanScreen() {
  const { isSending, declare, ...book } = useDeclaration();
  const { isbn, title, author } = book.draft;
  const closePage = useLeaveGuard({ isDirty: !!(isbn || title || author), isSending });
  const submit = async () => {
    if (!(await declare())) return;
    alert('Déclaration soumise', SENT, [{ text: 'OK', onPress: closePage }], { cancelable: false });
  };
  return (
    <FormScreen right={false} contentContainerStyle={styles.page}>
      <Notice
        tone="gold"
        icon="info"
        title="Soumis pour approbation"
        text="Votre déclaration sera examinée par l'administrateur. Après approbation, le livre sera rattaché au dépôt Tezi Varandel et vous en deviendrez le détenteur actuel."
      />
      <View style={styles.note}>
        <Icon name="clock" size={14} color={Colors.textMuted} />
        <Text style={[texts.small, layout.fill]}>
          Le livre entrera dans le circuit emprunt standard avec une durée de 14 jours. La
          destination de retour sera déterminée plus tard.
        </Text>
      </View>
      <BookIdentification {...book} />
      <Button
        needsNetwork
        label="Soumettre pour approbation"
        busyLabel="Soumission…"
        loading={isSending}
        disabled={!title.trim() || !author.trim()}
        onPress={submit}
      />
      <Text style={[texts.small, styles.hint]}>
        {
          "L'administrateur examinera votre déclaration. Vous recevrez une notification après approbation."
        }
      </Text>
    </FormScreen>
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.sm },
  note: { flexDirection: 'row', gap: Spacing.sm, paddingHorizontal: Spacing.xs },
  hint: { color: Colors.textFaint, textAlign: 'center' },
}));
