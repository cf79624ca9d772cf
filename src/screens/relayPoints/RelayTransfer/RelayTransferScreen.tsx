import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { IconTouchable } from '../../../components/icons/Icon';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { listOfRecord } from '../../../components/lists/listOfRecord';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { BackButton } from '../../../components/pages/BackButton';
import { ListPage } from '../../../components/pages/ListPage';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { ask } from '../../../feedback/ask';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { AcceptSheet } from './AcceptSheet';
import { BatchSheet } from './BatchSheet';
import { TransferCard } from './TransferCard';
import { TransferTutorial } from './TransferTutorial';
import { UnitSheet } from './UnitSheet';
import { useRelayTransfer, type Batch, type Unit } from './useRelayTransfer';

export function RelayTransferScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'RelayTransfer'>>();
  const { depotId, depotName = '' } = params ?? {};
  if (depotId) return <Transfers depotId={depotId} depotName={depotName} />;
  return (
    <Page title="" right={false}>
      <PageNotice text="Dépôt introuvable." />
    </Page>
  );
}

type Open = 'tutorial' | 'unit' | 'batch' | null;

function Transfers({ depotId, depotName }: { depotId: number; depotName: string }) {
  const transfers = useRelayTransfer(depotId);
  const pending = transfers.data.filter(({ status }) => status === 'pending');
  const past = transfers.data.filter(({ status }) => status !== 'pending');
  const [tab, setTab] = useState<'pending' | 'history'>('pending');
  const rows = tab === 'pending' ? pending : past;
  const isShown = transfers.isWhole || rows.length > 0;
  const [open, setOpen] = useState<Open>(null);
  const [accepted, setAccepted] = useState<Unit | null>(null);
  // A late answer must not close another sheet, opened since.
  const close = (what: Open) => setOpen((known) => (known === what ? null : known));
  const accept = async (unit: Unit, message: string) => {
    const isDone = await transfers.accept(unit, message);
    if (isDone) setAccepted((known) => (known === unit ? null : known));
  };
  const nothing = tab === 'pending' ? 'Aucun transfert en attente.' : 'Aucun historique.';

  // The sheet closes when the book is no longer on offer, even if the answer to accepting it was lost.
  const isOffered = pending.some(({ uuid }) => uuid === accepted?.uuid);
  return (
    <>
      <Page>
        <Heading depotName={depotName} onOpen={setOpen} />
        <SegmentedTabs
          tabs={[
            {
              key: 'pending',
              label: transfers.isWhole ? `En attente (${pending.length})` : 'En attente',
            },
            { key: 'history', label: 'Historique' },
          ]}
          activeKey={tab}
          onTabPress={setTab}
        />
        <ListPage
          // A new list for each tab, so that it starts at its top.
          key={tab}
          embedded
          list={listOfRecord({ ...transfers, data: isShown }, rows)}
          renderItem={({ item }) => (
            <TransferCard
              transfer={item}
              depotId={depotId}
              isBusy={transfers.isBusy(item.uuid)}
              onAccept={setAccepted}
              onRefuse={(unit) => askToRefuse(unit, () => transfers.refuse(unit))}
              onCancel={(batch) => askToCancel(batch, () => transfers.cancel(batch))}
            />
          )}
          empty={{ icon: 'repeat', title: nothing }}
          end={null}
        >
          {isShown && (
            <InfoBanner variant="danger" message={transfers.failure} style={styles.failure} />
          )}
        </ListPage>
      </Page>
      <UnitSheet depotId={depotId} visible={open === 'unit'} onClose={() => close('unit')} />
      <BatchSheet depotId={depotId} visible={open === 'batch'} onClose={() => close('batch')} />
      <AcceptSheet
        unit={isOffered ? accepted : null}
        isBusy={!!accepted && transfers.isBusy(accepted.uuid)}
        onClose={() => setAccepted(null)}
        onAccept={accept}
      />
      <TransferTutorial isAsked={open === 'tutorial'} onClose={() => close('tutorial')} />
    </>
  );
}

const askToRefuse = (unit: Unit, refuse: () => unknown) =>
  ask('Refuser ?', `"${unit.book_title}" restera chez ${unit.from_depot_name}.`, {
    yes: 'Refuser',
    onYes: refuse,
    isDestructive: true,
  });

const askToCancel = (
  { item_count: count, to_depot_name: receiver }: Batch,
  cancel: () => unknown,
) =>
  ask(
    'Annuler ce lot ?',
    `${counted(count, 'livre')} resteront dans votre dépôt.\n\nSi le colis a déjà été expédié, prévenez ${receiver} de ne pas le réceptionner.`,
    {
      no: 'Ne pas annuler',
      yes: "Confirmer l'annulation",
      onYes: cancel,
      isDestructive: true,
      by: 'phone',
    },
  );

interface HeadingProps {
  depotName: string;
  onOpen: (what: Open) => void;
}

function Heading({ depotName, onOpen }: HeadingProps) {
  const leave = useLeavePage();
  const { t } = useLanguage();
  return (
    <View style={styles.heading}>
      <View style={styles.top}>
        <BackButton onPress={leave} />
        <Text {...a11yHdr()} maxFontSizeMultiplier={1.4} style={[texts.heading, styles.title]}>
          {[t('admin.relayTransfer.title'), depotName].filter(Boolean).join(' — ')}
        </Text>
        <IconTouchable
          name="help-circle"
          size={22}
          accessibilityLabel="Comment ça marche ?"
          onPress={() => onOpen('tutorial')}
        />
      </View>
      <View style={styles.starts}>
        <Button
          size="card"
          look="outline"
          label="+ Unitaire"
          accessibilityLabel="Nouveau transfert unitaire"
          onPress={() => onOpen('unit')}
          style={layout.fill}
        />
        <Button
          size="card"
          label="+ Lot"
          accessibilityLabel="Nouveau transfert en lot"
          onPress={() => onOpen('batch')}
          style={layout.fill}
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  heading: { gap: Spacing.sm, paddingTop: Spacing.sm },
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.sm,
  },
  title: { flex: 1, textAlign: 'center' },
  starts: { flexDirection: 'row', gap: Spacing.sm, paddingHorizontal: Spacing.md },
  failure: { marginHorizontal: Spacing.md, marginTop: Spacing.sm },
}));
