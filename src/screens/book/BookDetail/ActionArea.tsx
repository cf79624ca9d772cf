import { View } from 'react-native';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Notice } from '../../../components/notices/Notice';
import { PageButton } from '../../../components/buttons/PageButton';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { AdministrationPanel } from './administration/AdministrationPanel';
import type { ShownDetail } from './BookDetail';
import { ActionGuide } from './borrowing/ActionGuide';
import { BorrowControls } from './borrowing/BorrowControls';
import { ContactButton } from './holders/ContactButton';
import { ReviewControl } from './ReviewControl';
import { withdrawalTexts } from './withdrawalTexts';

/** All that can be done with the title, by whoever reads its page. */
export function ActionArea({ detail }: { detail: ShownDetail }) {
  const navigation = useAppNavigation();
  const { book, copies, user, isAdminView, submitting } = detail;
  const isHolder = !!user && book.holder_uuid === user.uuid;
  const status = book.withdrawal_status;

  const openJourney = () => {
    void haptic('light');
    navigation.navigate('BookJourney', { bookUuid: book.uuid, bookTitle: book.title });
  };
  return (
    <View style={styles.area}>
      {!status && !isAdminView && <ActionGuide {...detail} />}
      {isAdminView ? (
        <AdministrationPanel detail={detail} />
      ) : status ? (
        <Notice
          tone="red"
          icon="alert-triangle"
          title={withdrawalTexts(status).notice}
          text={book.withdrawal_reason}
        />
      ) : (
        <BorrowControls {...detail} />
      )}
      <ContactButton {...detail} />
      {isHolder && !status && (
        <PageButton
          look="dangerOutline"
          icon="alert-triangle"
          label="Déclarer indisponible"
          accessibilityLabel={`Déclarer "${book.title}" indisponible`}
          accessibilityHint="Signaler un livre perdu, abîmé ou à retirer du catalogue"
          onPress={() => navigation.navigate('BookWithdraw', { book, copies: copies?.data ?? [] })}
        />
      )}
      {isHolder && status && status !== 'lost' && (
        <PageButton
          needsNetwork
          icon="rotate-ccw"
          label="Réintégrer au catalogue"
          accessibilityLabel={`Réintégrer "${book.title}" dans le catalogue`}
          loading={submitting}
          onPress={detail.handleReintegrateAndExit}
        />
      )}
      {!status && !isAdminView && <ReviewControl book={book} user={user} />}
      <PageButton
        look="tinted"
        icon="map-marker-path"
        label="Voir le parcours sur carte"
        accessibilityLabel={`Voir le parcours géographique de "${book.title}" sur une carte`}
        accessibilityHint="Ouvre la carte et affiche tous les dépôts et détenteurs ayant eu ce livre en circulation."
        onPress={openJourney}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  area: { gap: Spacing.sm },
}));
