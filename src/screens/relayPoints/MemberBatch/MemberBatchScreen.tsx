import { useState } from 'react';
import { Text, View } from 'react-native';

import { apiErrorMessage } from '../../../api/client/errors';
import {
  keyOf,
  memberBatches,
  type EligibleOrgBook,
  type MemberBatchDetail,
  type OrgBatch,
} from '../../../api/transfers';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { PaginatedFlatList } from '../../../components/lists/PaginatedFlatList';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { useToast } from '../../../feedback/useToast';
import { useClosePage } from '../../../hooks/useClosePage';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { conditionText } from '../../../utils/conditionText';
import { counted } from '../../../utils/counted';
import { haptic } from '../../../utils/haptic';
import { BatchReceiver, type Receiver } from './BatchReceiver';
import { EligibleHeading } from './EligibleHeading';
import { PendingBatch } from './PendingBatch';
import { usePickedBooks } from './usePickedBooks';

export function MemberBatchScreen() {
  // These lists do not reload after a change: when the answer to a creation is lost, the member can send
  // the same books again, and the service gives the same code.
  const eligible = useRecord(['books for a batch'], memberBatches.eligible, { onlyNew: true });
  const relays = useRecord(['receivers of a batch'], memberBatches.relays, { onlyNew: true });
  const parts = [eligible, relays];
  const load = () => parts.forEach(({ refresh }) => void refresh());
  const isLoading = parts.some((part) => part.isLoading || part.isRefreshing);
  const failed = parts.find(({ error }) => error);

  const all = eligible.data ?? [];
  const books = usePickedBooks(all);
  const { shown, picked } = books;
  const [receiver, setReceiver] = useState<Receiver>({ toType: 'depot', toId: null });
  const [batch, setBatch] = useState<MemberBatchDetail | null>(null);
  const leave = useLeaveGuard(
    { isDirty: picked.length > 0 || receiver.toId !== null, isSending: false },
    {
      title: 'Quitter le transfert en lot ?',
      message: batch?.qrToken
        ? "Le code de ce lot ne sera plus affiché : copiez-le d'abord."
        : "Votre sélection d'exemplaires et de destinataire sera perdue.",
    },
  );
  const askToLeave = useClosePage();
  const { create, isCreating } = useCreation(setBatch, eligible.retry);

  if (batch) {
    const startAgain = () => {
      setBatch(null);
      books.clear();
      load();
    };
    return <PendingBatch batch={batch} onCancelled={startAgain} onDone={askToLeave} />;
  }

  const purpose = (
    <Text style={[texts.small, texts.centred]}>
      Transférer en lots des livres de Tezi Varandel vers un Point Relais ou un Membre Relais
    </Text>
  );
  const count = counted(picked.length, 'livre');
  return (
    <Page
      right={false}
      // `leave` closes without a question. During the creation the usual way back asks first.
      onBack={isCreating ? undefined : leave}
      footer={
        !isLoading && !failed && shown.length > 0 ? (
          <Button
            icon="send"
            label={`Créer le transfert (${count})`}
            accessibilityLabel={`Créer le transfert de ${count}`}
            disabled={picked.length === 0 || receiver.toId === null}
            loading={isCreating}
            busyLabel="Création…"
            onPress={() => create({ items: books.items(), ...receiver })}
          />
        ) : null
      }
    >
      {isLoading || failed ? (
        <View style={styles.page}>
          {purpose}
          {isLoading ? (
            <PageNotice isWaiting text="Chargement…" />
          ) : (
            <PageNotice icon="alert-circle" color={Colors.danger} text={failed?.failure ?? ''}>
              <OutlineButton label="Réessayer" onPress={load} />
            </PageNotice>
          )}
        </View>
      ) : (
        <PaginatedFlatList
          data={shown}
          keyExtractor={keyOf}
          extraData={picked}
          renderItem={({ item }) => (
            <EligibleBook
              book={item}
              isPicked={picked.includes(keyOf(item))}
              onPress={() => books.toggle(keyOf(item))}
            />
          )}
          ListHeaderComponent={
            <View style={styles.header}>
              {purpose}
              <EligibleHeading
                total={all.length}
                shown={shown.length}
                filter={books.filter}
                onFilter={books.setFilter}
                areAllPicked={books.areAllPicked}
                onToggleAll={books.toggleAll}
                diagnostic={eligible.answer?.diagnostic}
              />
              <BatchReceiver
                relays={relays.data ?? {}}
                receiver={receiver}
                onChoose={setReceiver}
              />
            </View>
          }
          ListFooterComponent={null}
          refreshControl={undefined}
          keyboardDismissMode="on-drag"
          initialNumToRender={10}
          windowSize={7}
          contentContainerStyle={styles.rows}
        />
      )}
    </Page>
  );
}

function useCreation(onCreated: (batch: MemberBatchDetail) => void, onRefused: () => void) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const create = async ({ toId, ...batch }: Receiver & Pick<OrgBatch, 'items'>) => {
    if (toId === null) return;
    void haptic('medium');
    const request = async () => {
      const outcome = await memberBatches.create({ ...batch, toId });
      if (!outcome.success) onRefused();
      return outcome;
    };
    const answer = await send(request, {
      refusal: 'Échec du transfert.',
      failure: (error) => {
        void haptic('error');
        return apiErrorMessage(error);
      },
    });
    if (!answer?.data) return;
    onCreated(answer.data);
    void haptic('success');
    showToast(`Lot de ${answer.data.itemCount} livre(s) créé.`);
  };
  return { create, isCreating: isBusy() };
}

interface RowProps {
  book: EligibleOrgBook;
  isPicked: boolean;
  onPress: () => void;
}

function EligibleBook({ book, isPicked, onPress }: RowProps) {
  const { title, author, conditionState: condition } = book;
  return (
    <ChoiceRow
      title={title}
      titleLines={2}
      detail={author}
      detailLines={1}
      end={
        <CoverImage
          cover={{ cover_external: book.coverExternal, cover_url: book.coverUrl }}
          iconSize={20}
          accessibilityLabel={`Couverture de ${title}`}
          style={styles.cover}
        />
      }
      tone="blue"
      role="checkbox"
      isChosen={isPicked}
      onPress={onPress}
      accessibilityLabel={`${isPicked ? 'Désélectionner' : 'Sélectionner'} ${title}`}
    >
      {condition ? <Text style={texts.small}>{`État : ${conditionText(condition)}`}</Text> : null}
      {book.source === 'legacy_book' && (
        <Text style={[texts.small, styles.noCopy]}>
          (Livre legacy — pas d&apos;exemplaire dédié)
        </Text>
      )}
    </ChoiceRow>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, padding: Spacing.md, paddingTop: Spacing.xs },
  rows: { gap: Spacing.sm, padding: Spacing.md, paddingTop: Spacing.xs },
  header: { gap: Spacing.md, marginBottom: Spacing.sm },
  cover: { width: 40, height: 56, borderRadius: 4 },
  noCopy: { color: Colors.gold, ...texts.italic },
}));
