import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { books, type Book } from '../../../api/books';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { EmptyState } from '../../../components/pages/EmptyState';
import { Page } from '../../../components/pages/Page';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useUnsavedChanges } from '../../../hooks/useUnsavedChanges';
import { Spinner } from '../../../platform/views/Spinner';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { ParcelCreated } from './ParcelCreated';
import { TransferReceiver } from './TransferReceiver';
import { RECEIVERS, useReceivers } from './useReceivers';
import { NEW_ORDER, type TransferOrder, useTransfer } from './useTransfer';

const MAX_BOOKS = 20;

const MODES = [
  {
    key: 'handover',
    label: 'Main propre',
    hint: 'QR instantané — les deux parties sont présentes.',
  },
  {
    key: 'parcel',
    label: 'Colis',
    hint: 'Code à transmettre par message — validation différée.',
  },
] as const;

const PARCEL_TYPES = [
  { key: 'regional', label: 'Régional (≤7j)', icon: 'map-pin' },
  { key: 'national', label: 'National (≤30j)', icon: 'globe' },
] as const;

const LEAVING = {
  title: 'Quitter le transfert ?',
  message: 'Votre sélection de livres et de récepteur sera perdue.',
};

const canGo = (book: Book) => !book.withdrawal_status && !!book.is_available;

export function TransferScreen() {
  const navigation = useNavigation();
  const scroller = useRef<ScrollView>(null);
  const held = useRecord(['books', 'toPassOn'], () => books.mine(), {
    shows: ['copies'],
    onlyNew: true,
    refusal: 'Impossible de charger vos livres.',
  });
  const receivers = useReceivers();
  const { showToast } = useToast();
  const [order, setOrder] = useState(NEW_ORDER);
  const { kind, receiver, mode, parcelType } = order;
  const rows = (held.data ?? []).filter(canGo);
  // A chosen book may have left the member's hands meanwhile.
  const chosen = order.books.filter((book) => rows.some(({ uuid }) => uuid === book));
  const change = (changes: Partial<TransferOrder>) =>
    setOrder((known) => ({ ...known, ...changes }));
  const { parcel, forgetParcel, isSending, submit } = useTransfer(
    { ...order, books: chosen },
    {
      held: rows,
      reloadHeld: () => void held.refresh(),
      onBooksLeft: (left) => change({ books: left }),
    },
  );
  const choose = (changes: Partial<TransferOrder>) => {
    void haptic('light');
    change(changes);
  };
  useUnsavedChanges(chosen.length > 0 || receiver !== null, LEAVING, navigation);

  const toggleBook = (book: string) => {
    if (chosen.includes(book)) choose({ books: chosen.filter((uuid) => uuid !== book) });
    else if (chosen.length < MAX_BOOKS) choose({ books: [...chosen, book] });
    else {
      void haptic('light');
      showToast(`Maximum ${MAX_BOOKS} livres par transfert.`, 'warning');
    }
  };

  // The parcel's code stands at the end of the page, out of sight.
  const hasParcel = !!parcel;
  useEffect(() => {
    if (hasParcel) scroller.current?.scrollToEnd();
  }, [hasParcel]);

  if (held.isLoading || held.isRefreshing) {
    return (
      <Page right={false}>
        <View accessible style={styles.loading}>
          <Spinner size="large" />
          <Text style={texts.muted}>Chargement des livres en votre possession…</Text>
        </View>
      </Page>
    );
  }
  return (
    <ScrollPage right={false} records={[held]} scroller={scroller}>
      <Text style={texts.small}>
        Le transfert change uniquement le détenteur de l&apos;exemplaire. Un emprunt en cours ou une
        file d&apos;attente sur le livre ne sont ni annulés ni modifiés — ils suivent
        l&apos;exemplaire chez le nouveau détenteur.
      </Text>
      <View style={styles.section}>
        <SectionTitle look="capitals">
          {`1. Livres Tezi Varandel en votre possession (1-${MAX_BOOKS})`}
        </SectionTitle>
        <Text style={texts.small}>
          {`Sélectionnez les livres de Tezi Varandel que vous détenez actuellement et souhaitez remettre à un autre membre, un point relais, ou au siège. Vous pouvez en sélectionner jusqu'à ${MAX_BOOKS} par remise.`}
        </Text>
        {held.failure ? (
          <>
            <InfoBanner variant="danger" icon="alert-triangle" message={held.failure} />
            <OutlineButton label="Réessayer" onPress={() => void held.refresh()} />
          </>
        ) : rows.length === 0 ? (
          <EmptyState
            icon="book-open"
            title="Aucun livre Tezi Varandel en votre possession"
            subtitle="Empruntez un livre dans le catalogue pour commencer — vous pourrez ensuite le remettre à un autre membre ou point relais."
            actionLabel="Explorer le catalogue"
            action={() => navigation.navigate('MainTabs', { screen: 'Catalogue' })}
          />
        ) : (
          rows.map(({ uuid, title, author }) => (
            <ChoiceRow
              key={uuid}
              role="checkbox"
              mark="box"
              title={title}
              titleLines={2}
              detail={author}
              detailLines={1}
              accessibilityLabel={author ? `${title} par ${author}` : title}
              isChosen={chosen.includes(uuid)}
              disabled={isSending}
              onPress={() => toggleBook(uuid)}
            />
          ))
        )}
      </View>
      {rows.length > 0 && (
        <>
          <View style={styles.section}>
            <SectionTitle look="capitals">2. Récepteur</SectionTitle>
            <TransferReceiver
              receivers={receivers}
              kind={kind}
              receiver={receiver}
              disabled={isSending}
              onChoose={(nextKind, next) => choose({ kind: nextKind, receiver: next })}
            />
          </View>
          <TransferMode
            mode={mode}
            parcelType={parcelType}
            disabled={isSending}
            onMode={(next) => {
              forgetParcel();
              choose({ mode: next });
            }}
            onParcelType={(next) => choose({ parcelType: next })}
          />
          {chosen.length > 0 && !parcel && (
            <Sending
              order={{ ...order, books: chosen }}
              isSending={isSending}
              onSend={submit}
              onClear={() => change({ books: [] })}
            />
          )}
        </>
      )}
      {parcel && <ParcelCreated {...parcel} onDone={forgetParcel} />}
    </ScrollPage>
  );
}

interface ModeProps extends Pick<TransferOrder, 'mode' | 'parcelType'> {
  disabled: boolean;
  onMode: (mode: TransferOrder['mode']) => void;
  onParcelType: (type: TransferOrder['parcelType']) => void;
}

function TransferMode({ mode, parcelType, disabled, onMode, onParcelType }: ModeProps) {
  return (
    <View style={styles.section}>
      <SectionTitle look="capitals">3. Mode de transfert</SectionTitle>
      <ChipGroup
        title="Mode de transfert"
        isTitleHidden
        role="radio"
        options={MODES}
        chosen={mode}
        disabled={disabled}
        onPress={onMode}
      />
      <Text style={texts.small}>{MODES.find(({ key }) => key === mode)?.hint}</Text>
      {mode === 'parcel' && (
        <ChipGroup
          title="Type de colis"
          role="radio"
          options={PARCEL_TYPES}
          chosen={parcelType}
          disabled={disabled}
          onPress={onParcelType}
        />
      )}
    </View>
  );
}

interface SendingProps {
  order: TransferOrder;
  isSending: boolean;
  onSend: () => void;
  onClear: () => void;
}

function Sending({ order, isSending, onSend, onClear }: SendingProps) {
  const { books: chosen, kind, receiver, mode } = order;
  const label = RECEIVERS.find(({ key }) => key === kind)?.label;
  const isMissing = kind !== 'org' && receiver === null;
  const choice = kind === 'org' ? '' : isMissing ? ' (à choisir)' : '\u00a0✓';
  return (
    <View style={styles.section}>
      <Text style={texts.medium}>
        {`${chosen.length} livre(s) sélectionné(s) · Récepteur : ${label}${choice}`}
      </Text>
      <GoldButton
        needsNetwork
        {...(mode === 'handover'
          ? {
              icon: 'qr-code',
              label: 'Générer QR de transfert',
              accessibilityLabel: 'Générer le QR de transfert main propre à présenter au récepteur',
            }
          : {
              icon: 'package',
              label: 'Créer le colis',
              accessibilityLabel: 'Créer le colis et générer le code de validation',
            })}
        loading={isSending}
        disabled={isMissing}
        onPress={onSend}
      />
      <OutlineButton
        label="Annuler"
        accessibilityLabel="Réinitialiser la sélection"
        disabled={isSending}
        onPress={onClear}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Spacing.md },
  section: { gap: 12 },
}));
