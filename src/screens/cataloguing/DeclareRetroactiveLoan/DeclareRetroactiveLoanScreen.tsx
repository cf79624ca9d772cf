import { usePreventRemove } from '@react-navigation/native';
import { KeyboardAvoidingView, ScrollView, Text, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { Notice } from '../../../components/notices/Notice';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { Icon } from '../../../components/icons/Icon';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useUnsavedChanges } from '../../../hooks/useUnsavedChanges';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { BookForm } from './BookForm';
import { useDeclaration } from './useDeclaration';

/** A loan made outside the app, declared afterwards so that its book enters the circulation. */
export function DeclareRetroactiveLoanScreen() {
  const navigation = useAppNavigation();
  const { bottom } = useSafeAreaInsets();
  const { isOffline } = useOfflineDisabled();
  const declaration = useDeclaration(() => {
    // The member may have left before the answer came.
    if (navigation.isFocused()) navigation.goBack();
  });
  const { draft, isSending, send } = declaration;

  const isChanged = !!(draft.isbn || draft.title || draft.author);
  const { confirmExit } = useUnsavedChanges(isChanged, {}, navigation);
  usePreventRemove(isChanged, confirmExit);

  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      <KeyboardAvoidingView behavior="padding" style={styles.room}>
        <ScreenHeader
          title="Déclarer un prêt rétroactif"
          onBack={() => navigation.goBack()}
          showBell={false}
        />
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.page, { paddingBottom: Spacing.lg + bottom }]}
        >
          <Notice
            tone="gold"
            icon="info"
            title="Soumis pour approbation"
            text="Votre déclaration sera examinée par l'administrateur. Après approbation, le livre sera rattaché au dépôt Tezi Varandel et vous en deviendrez le détenteur actuel."
          />
          <View style={styles.note}>
            <Icon name="clock" size={14} color={Colors.textMuted} />
            <Text style={styles.noteText}>
              Le livre entrera dans le circuit emprunt standard avec une durée de 14 jours. La
              destination de retour sera déterminée plus tard.
            </Text>
          </View>
          <BookForm declaration={declaration} />
          <GoldButton
            label={isSending ? 'Soumission…' : 'Soumettre pour approbation'}
            loading={isSending}
            disabled={!draft.title.trim() || !draft.author.trim() || isOffline}
            onPress={send}
          />
          <Text style={styles.hint}>
            {"L'administrateur examinera votre déclaration. Vous recevrez une notification après approbation."}
          </Text>
        </ScrollView>
      </KeyboardAvoidingView>
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  screen: { flex: 1, backgroundColor: Colors.bg },
  room: { flex: 1 },
  page: { gap: Spacing.md, padding: Spacing.md },
  note: { flexDirection: 'row', gap: Spacing.sm, paddingHorizontal: Spacing.xs },
  noteText: {
    flex: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
  },
  hint: {
    color: Colors.textFaint,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
  },
}));
