import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { livingBooks, type Booking, type LivingBook } from '../../../api/livingBooks';
import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { RecordPlaceholder } from '../../../components/pages/RecordPlaceholder';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { SlotRow } from '../shared/SlotRow';
import { MySession } from './MySession';
import { Presentation } from './Presentation';
import { ReserveModal } from './ReserveModal';

const MISSING = {
  icon: 'alert-triangle',
  title: 'Livre vivant introuvable',
  text: 'Ce livre a peut-être été retiré par son auteur.',
} as const;

export function LivingBookDetailScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'LivingBookDetail'>>();
  const { user } = useAuth();
  const navigation = useNavigation();
  const record = useRecord(['living book', params.uuid], () => livingBooks.get(params.uuid), {
    shows: [`livingBooks ${params.uuid}`],
    mayBeDeleted: true,
    refusal: 'Livre vivant introuvable.',
    toastFor: () => true,
  });
  const { data: book } = record;

  if (!book) {
    return (
      <RecordPlaceholder record={record} waiting="Chargement du livre vivant…" refused={MISSING} />
    );
  }
  const isOwner = !!book.owner_uuid && book.owner_uuid === user?.uuid;
  const canReserve = !isOwner && !book.my_session && !!book.is_available;
  const { slots = [] } = book;
  return (
    <ScrollPage
      right={
        isOwner && (
          <IconTouchable
            name="settings"
            size={20}
            accessibilityLabel="Gérer mon livre vivant"
            onPress={() => navigation.navigate('MyLivingBook')}
          />
        )
      }
      footer={
        !book.my_session &&
        (isOwner ? <OwnerButtons uuid={book.uuid} /> : <Reservation book={book} />)
      }
      records={[record]}
    >
      <Presentation book={book} />
      {book.description ? (
        <View style={layout.stack}>
          <SectionTitle>À propos de cette histoire</SectionTitle>
          <Text style={texts.body}>{book.description}</Text>
        </View>
      ) : null}
      <View style={layout.stack}>
        <SectionTitle>Créneaux disponibles</SectionTitle>
        {slots.length > 0 ? (
          <Card style={styles.slots}>
            {slots.map((slot) => (
              <SlotRow key={slot.uuid ?? `${slot.day}-${slot.time_start}`} slot={slot} />
            ))}
          </Card>
        ) : (
          <Text style={texts.muted}>
            Aucun créneau défini.
            {canReserve && ' Réservez une date libre via le bouton ci-dessous.'}
          </Text>
        )}
      </View>
      {book.my_session && <MySession key={book.my_session.uuid} session={book.my_session} />}
    </ScrollPage>
  );
}

function OwnerButtons({ uuid }: { uuid: string }) {
  const navigation = useNavigation();
  return (
    <View style={layout.columns}>
      <Button
        look="outline"
        icon="edit-3"
        label="Modifier"
        accessibilityLabel="Modifier mon livre vivant"
        onPress={() => navigation.navigate('MyLivingBook', { editUuid: uuid })}
        style={layout.fill}
      />
      <Button
        icon="calendar"
        label="Mes sessions"
        accessibilityLabel="Voir mes sessions"
        onPress={() => navigation.navigate('MyLivingBook')}
        style={layout.fill}
      />
    </View>
  );
}

function Reservation({ book }: { book: LivingBook }) {
  const [isReserving, setReserving] = useState(false);
  const { send, isBusy } = useSend();
  const reserve = async (booking: Booking) => {
    const booked = await send(() => livingBooks.book(book.uuid, booking), {
      done: 'Réservation envoyée ! En attente de confirmation.',
      refusal: 'Erreur lors de la réservation',
      failure: () => 'Erreur réseau',
    });
    if (booked) setReserving(false);
  };
  return (
    <>
      {book.is_available ? (
        <Button
          icon="calendar-check"
          label="Réserver une session"
          accessibilityLabel="Réserver une session avec ce livre vivant"
          onPress={() => setReserving(true)}
        />
      ) : (
        <View style={styles.closed}>
          <Icon name="x-circle" size={16} color={Colors.textMuted} />
          <Text style={texts.muted}>Livre vivant indisponible</Text>
        </View>
      )}
      <ReserveModal
        visible={isReserving}
        onClose={() => setReserving(false)}
        onConfirm={(booking) => void reserve(booking)}
        submitting={isBusy()}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  slots: { paddingVertical: Spacing.sm },
  closed: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    minHeight: 48,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
}));
