/*
 * Lets the member pick one of several holders before a conversation or a set of contact details
 * opens. The choice itself lives in the page's detail object: the list writes it there, and the
 * hint and the main button follow from it. Confirming is handed to the page, which also learns
 * through onClosed when the sheet has gone.
 */
import { View } from 'react-native';

import { OutlineButton } from '../../../../components/buttons/OutlineButton';
import { PageButton } from '../../../../components/buttons/PageButton';
import { themedStyles } from '../../../../theme/themedStyles';
import { Spacing } from '../../../../theme/tokens';
import type { ContactableHolder, ShownDetail } from '../BookDetail';
import { ChoiceList } from '../ChoiceList';
import { PageSheet } from '../PageSheet';
import { Question } from '../Question';

/** What is behind each name, in the words of whoever looks for the book. */
function holderDetail({ contactType, isVirtual, copyCount, sampleState }: ContactableHolder) {
  if (contactType === 'org') return "Siège Tezi Varandel — voir les coordonnées de l'équipe";
  if (contactType === 'depot') return 'Voir les coordonnées du point relais';
  if (isVirtual) return 'Voir les coordonnées';
  if (copyCount > 1) return `${copyCount} exemplaires chez ce détenteur`;
  return sampleState ? `État : ${sampleState}` : 'Détenteur de ce livre';
}

/** Several members or places have the title: which one to ask. */
export function HolderChoiceSheet({ detail }: { detail: ShownDetail }) {
  // Until a holder is chosen the hint is shown and "Continuer" is disabled and dimmed.
  const chosen = detail.selectedContactHolderUuid;
  // Closing just lowers the flag and leaves the chosen holder as it is. What has to wait for the
  // sheet to be gone belongs in onContactModalClosed.
  const close = () => detail.setShowContactModal(false);
  return (
    <PageSheet
      visible={detail.showContactModal}
      title="Contacter un détenteur"
      bookTitle={detail.book.title}
      onClose={close}
      onClosed={detail.onContactModalClosed}
    >
      <Question
        title="Choisir le détenteur"
        hint={!chosen && 'Sélectionnez le détenteur à contacter pour discuter de cet ouvrage.'}
      >
        <ChoiceList
          accessibilityLabel="Choix du détenteur à contacter"
          choices={detail.uniqueContactableHolders.map((holder) => ({
            key: holder.uuid,
            title: holder.name,
            detail: holderDetail(holder),
            accessibilityLabel: `${holder.name} — ${holderDetail(holder)}`,
          }))}
          chosen={chosen}
          onChoose={detail.setSelectedContactHolderUuid}
        />
      </Question>
      <View style={styles.buttons}>
        <PageButton
          icon="message-circle"
          label="Continuer"
          accessibilityLabel="Ouvrir la conversation ou les coordonnées du détenteur sélectionné"
          disabled={!chosen}
          loading={detail.virtualContactLoading}
          onPress={detail.handleConfirmContactHolder}
          style={chosen ? undefined : styles.unready}
        />
        <OutlineButton
          label="Annuler"
          accessibilityLabel="Annuler et fermer la sélection du détenteur"
          onPress={close}
        />
      </View>
    </PageSheet>
  );
}

const styles = themedStyles(() => ({
  buttons: { gap: Spacing.sm },
  unready: { opacity: 0.5 },
}));
