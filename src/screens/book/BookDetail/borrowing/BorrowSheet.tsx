import { View } from 'react-native';

import { OutlineButton } from '../../../../components/buttons/OutlineButton';
import { PageButton } from '../../../../components/buttons/PageButton';
import { themedStyles } from '../../../../theme/themedStyles';
import { Spacing } from '../../../../theme/tokens';
import type { ShownDetail } from '../BookDetail';
import { ChoiceList } from '../ChoiceList';
import { PageSheet } from '../PageSheet';
import { Question } from '../Question';
import { DurationChoice } from './DurationChoice';
import { QueueBanner } from './QueueBanner';

/** Which copy, and for how long. */
export function BorrowSheet({ detail }: { detail: ShownDetail }) {
  const close = () => detail.setShowModal(false);
  return (
    <PageSheet
      visible={detail.showModal}
      title="Demander l'emprunt"
      bookTitle={detail.book.title}
      onClose={close}
    >
      <QueueBanner queueDisplay={detail.queueDisplay} />
      {detail.hasMultipleBorrowLocations && <CopyChoice detail={detail} />}
      <DurationChoice {...detail} />
      <View style={styles.buttons}>
        <PageButton
          needsNetwork
          icon="send"
          label="Envoyer la demande"
          accessibilityLabel="Envoyer la demande d'emprunt"
          loading={detail.loading}
          onPress={detail.handleBorrow}
        />
        <OutlineButton
          label="Annuler"
          accessibilityLabel="Annuler et fermer le formulaire"
          onPress={close}
        />
      </View>
    </PageSheet>
  );
}

function CopyChoice({ detail }: { detail: ShownDetail }) {
  const { selectedBorrowCopyUuid: chosen, borrowLocationLabel: placeOf } = detail;
  return (
    <Question
      title="Choisir l'exemplaire"
      hint={
        !chosen &&
        "Sélectionnez l'exemplaire à emprunter, ou laissez non sélectionné pour laisser le serveur choisir automatiquement."
      }
    >
      <ChoiceList
        accessibilityLabel="Choix de l'exemplaire à emprunter"
        choices={detail.availableCopiesForBorrow.map((copy, index) => {
          const name = `Exemplaire ${index + 1}`;
          const { condition_state: state } = copy;
          return {
            key: copy.uuid,
            title: `${name} · ${placeOf(copy)}`,
            detail: state ? `État : ${state}` : 'État non précisé',
            accessibilityLabel: `${name} — ${placeOf(copy)} — ${state || 'état non précisé'}`,
          };
        })}
        chosen={chosen}
        onChoose={detail.setSelectedBorrowCopyUuid}
      />
    </Question>
  );
}

const styles = themedStyles(() => ({
  buttons: { gap: Spacing.sm },
}));
