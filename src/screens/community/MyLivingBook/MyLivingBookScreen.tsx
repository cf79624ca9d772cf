import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';

import { livingBooks, type LivingBookSession } from '../../../api/livingBooks';
import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { EmptyState } from '../../../components/pages/EmptyState';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { tellCreationComesSoon } from '../shared/livingBookTexts';
import { CreateBookModal } from './CreateBookModal';
import { LivingBookSessionRow, type SessionAction } from './LivingBookSessionRow';
import { OwnLivingBook } from './OwnLivingBook';
import { RateModal } from './RateModal';
import { SlotModal } from './SlotModal';
import { useMyLivingBook, type LivingBookSpace } from './useMyLivingBook';

/** A new object each time a dialog opens: a late answer closes its own dialog, and no later one. */
type Dialog = { kind: 'edit' | 'slot' } | { kind: 'rate'; session: LivingBookSession };

const DONE = {
  confirm: 'Session confirmée',
  cancel: 'Session annulée',
  complete: 'Session terminée',
};
const ANSWERS = Object.keys(DONE) as (keyof typeof DONE)[];
const keyOf = ({ uuid }: LivingBookSession, answer: keyof typeof DONE) => `${answer} ${uuid}`;

export function MyLivingBookScreen() {
  const navigation = useNavigation();
  const { space, isKnown, isLoading, error, send, toggle, isPending, ...record } =
    useMyLivingBook();
  const { book, asBook, asReader } = space;
  const [dialog, setDialog] = useState<Dialog | null>(null);
  const close = () => setDialog(null);
  useOpeningRequest(isKnown && book !== undefined, book, () => setDialog({ kind: 'edit' }));

  if (isLoading || (error && !isKnown)) {
    return (
      <Page right={false}>
        {isLoading ? (
          <Spinner size="large" style={layout.fill} />
        ) : (
          <PageNotice icon="cloud-off" text="Erreur de chargement">
            <Button look="outline" label="Réessayer" onPress={record.retry} />
          </PageNotice>
        )}
      </Page>
    );
  }

  const sendFrom = async (from: Dialog | null, ...change: Parameters<typeof send>) => {
    if (await send(...change)) setDialog((now) => (now === from ? null : now));
  };
  const removeSlot = (uuid: string, slot: string) => {
    if (!isPending(slot))
      void send(slot, () => livingBooks.removeSlot(uuid, slot), 'Créneau retiré');
  };
  const act = (session: LivingBookSession, action: SessionAction) => {
    if (action === 'rate') return setDialog({ kind: 'rate', session });
    const change = () =>
      action === 'complete'
        ? livingBooks.complete(session.uuid)
        : livingBooks.respond(session.uuid, action);
    void send(keyOf(session, action), change, DONE[action]);
  };
  const rows = (sessions: LivingBookSession[], role: 'book' | 'reader') =>
    sessions.map((session) => (
      <LivingBookSessionRow
        key={session.uuid}
        session={session}
        role={role}
        onAction={act}
        actionLoading={ANSWERS.find((answer) => isPending(keyOf(session, answer)))}
      />
    ));
  const sheet = { onClose: close, submitting: isPending('dialog') };
  const rated = dialog?.kind === 'rate' ? dialog.session : null;
  return (
    <>
      <ScrollPage right={false} records={[record]}>
        <View style={styles.section}>
          <SectionTitle>Mon livre vivant</SectionTitle>
          {book ? (
            <OwnLivingBook
              book={book}
              onToggle={() => void toggle(book)}
              onEdit={() => setDialog({ kind: 'edit' })}
              onAddSlot={() => setDialog({ kind: 'slot' })}
              onRemoveSlot={(slot) => removeSlot(book.uuid, slot)}
            />
          ) : book === undefined ? (
            <LoadFailure record={{ failure: 'Erreur de chargement', retry: record.retry }} />
          ) : (
            <EmptyState
              icon="users"
              title="Vous n'avez pas encore de livre vivant"
              subtitle="Devenez un livre vivant : partagez votre histoire, vos lecteurs réserveront une session pour vous écouter."
              action={tellCreationComesSoon}
              actionLabel="Créer mon livre vivant"
            />
          )}
        </View>
        <View style={styles.section}>
          <SectionTitle>{`Sessions en tant que livre (${asBook.length})`}</SectionTitle>
          {asBook.length === 0 && (
            <Text style={texts.muted}>
              {"Aucune session pour l'instant. Les demandes de réservation apparaîtront ici."}
            </Text>
          )}
          {rows(asBook, 'book')}
        </View>
        <View style={styles.section}>
          <SectionTitle>{`Sessions en tant que lecteur (${asReader.length})`}</SectionTitle>
          {asReader.length === 0 && (
            <Text style={texts.muted}>
              Aucune réservation. Explorez le catalogue pour emprunter une histoire humaine.
            </Text>
          )}
          {rows(asReader, 'reader')}
        </View>
        <Button
          look="outline"
          icon="search"
          label="Explorer le catalogue"
          accessibilityLabel="Explorer le catalogue des livres vivants"
          onPress={() => navigation.navigate('TeziSarime')}
        />
      </ScrollPage>
      {book && (
        <>
          <CreateBookModal
            {...sheet}
            visible={dialog?.kind === 'edit'}
            initial={book}
            onConfirm={(text) =>
              void sendFrom(
                dialog,
                'dialog',
                () => livingBooks.update(book.uuid, text),
                'Livre vivant mis à jour',
                'Erreur lors de la mise à jour',
              )
            }
          />
          <SlotModal
            {...sheet}
            visible={dialog?.kind === 'slot'}
            onConfirm={(slot) =>
              void sendFrom(
                dialog,
                'dialog',
                () => livingBooks.addSlot(book.uuid, slot),
                'Créneau ajouté',
              )
            }
          />
        </>
      )}
      <RateModal
        {...sheet}
        visible={rated !== null}
        sessionLabel={rated?.book_title}
        onConfirm={(rating) =>
          rated &&
          void sendFrom(
            dialog,
            'dialog',
            () => livingBooks.rate(rated.uuid, rating),
            'Merci pour votre note !',
          )
        }
      />
    </>
  );
}

/** Other pages open this one to create a living book or to edit it. */
function useOpeningRequest(isKnown: boolean, book: LivingBookSpace['book'], edit: () => void) {
  const { params } = useRoute<RouteProp<MainStackParams, 'MyLivingBook'>>();
  const navigation = useNavigation();
  const isInFront = useIsInFront();
  const follow = useEffectEvent(() => {
    if (params?.openCreate && !book) {
      navigation.setParams({ openCreate: undefined });
      tellCreationComesSoon();
    }
    if (params?.editUuid && params.editUuid === book?.uuid) {
      navigation.setParams({ editUuid: undefined });
      edit();
    }
  });
  useEffect(() => {
    if (isKnown && isInFront) follow();
  }, [isKnown, isInFront, params, book?.uuid]);
}

const styles = themedStyles(() => ({
  section: { gap: 12 },
}));
