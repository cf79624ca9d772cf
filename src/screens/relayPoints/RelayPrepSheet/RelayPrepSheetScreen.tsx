import type { ReactElement } from 'react';
import { Text, View } from 'react-native';

import { relayTransfers, type PrepSheet, type PrepSheetBatch } from '../../../api/transfers';
import { Card } from '../../../components/lists/Card';
import { listOfRecord } from '../../../components/lists/listOfRecord';
import { GoldNote } from '../../../components/notices/GoldNote';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ListPage } from '../../../components/pages/ListPage';
import { IconLine } from '../../../components/texts/IconLine';
import { Roomy } from '../../../components/texts/Roomy';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ShortText } from '../../../components/texts/ShortText';
import { useRecord } from '../../../hooks/useRecord';
import { useAuth } from '../../../session/AuthProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { TransfersButton } from '../shared/TransfersButton';
import { LoanToPrepare } from './LoanToPrepare';

export function RelayPrepSheetScreen() {
  const sheet = useRecord(['preparation sheet'], relayTransfers.prepSheet, {
    shows: ['loans', 'copies', 'transfers'],
    freshFor: 0,
    refusal: 'Impossible de charger la fiche.',
  });
  const { data, failure } = sheet;
  return (
    <ListPage
      right={false}
      list={listOfRecord(sheet, rowsOf(data))}
      renderItem={({ item }) => item}
      keyOf={({ key }) => String(key)}
      empty={{
        icon: 'check-circle',
        title: "Rien à préparer pour l'instant",
        subtitle:
          "Cette fiche se met à jour automatiquement dès qu'un membre emprunte un livre détenu par votre relais, ou qu'un transfert est lancé depuis votre relais.",
      }}
      failure={{ icon: 'alert-circle', title: failure ?? '', subtitle: undefined }}
      end={null}
    >
      {data?.depot && <GoldNote icon="package" text={data.depot.name} />}
      <OwnTransfers />
      {data && <InfoBanner variant="danger" message={failure} style={styles.failure} />}
    </ListPage>
  );
}

function OwnTransfers() {
  const { relay_depot_id: depotId, relay_depot_name: depotName } = useAuth().user ?? {};
  if (!depotId) return null;
  return (
    <TransfersButton
      depotId={depotId}
      depotName={depotName ?? undefined}
      style={styles.transfers}
    />
  );
}

function rowsOf(sheet?: PrepSheet): ReactElement[] {
  const loans = sheet?.to_prepare ?? [];
  const batches = sheet?.to_send ?? [];
  if (loans.length + batches.length === 0) return [];
  return [
    <SectionTitle key="loans" look="capitals">
      {`Emprunts en attente de remise (${loans.length})`}
    </SectionTitle>,
    ...loans.map((loan) => <LoanToPrepare key={`loan ${loan.borrow_uuid}`} loan={loan} />),
    ...nothing(loans, 'Aucun emprunt en attente de remise.'),
    <SectionTitle key="batches" look="capitals" style={styles.second}>
      {`Transferts sortants en attente (${batches.length})`}
    </SectionTitle>,
    ...batches.map((batch) => <BatchToSend key={`batch ${batch.uuid}`} batch={batch} />),
    ...nothing(batches, 'Aucun transfert en cours.'),
  ];
}

const nothing = (rows: unknown[], text: string) =>
  rows.length > 0
    ? []
    : [
        <Text key={text} style={texts.muted}>
          {text}
        </Text>,
      ];

function BatchToSend({ batch }: { batch: PrepSheetBatch }) {
  const isAccepted = batch.status === 'accepted';
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Roomy>
          <IconLine icon="truck" color={Colors.gold} text={`Vers ${batch.to_depot_name}`} />
        </Roomy>
        <StatusBadge
          variant={isAccepted ? 'success' : 'gold'}
          label={isAccepted ? 'Accepté — à envoyer' : 'En attente de réponse'}
        />
      </View>
      {batch.to_depot_address ? <Text style={texts.small}>{batch.to_depot_address}</Text> : null}
      <Text style={texts.medium}>
        {`${counted(batch.item_count, 'livre')} · ${batch.transfer_type}`}
      </Text>
      {batch.books?.map(({ title }, place) => (
        <ShortText key={place} lines={1} style={texts.small}>{`• ${title}`}</ShortText>
      ))}
    </Card>
  );
}

const styles = themedStyles(() => ({
  transfers: { marginHorizontal: Spacing.md, marginVertical: Spacing.sm },
  failure: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  second: { marginTop: 20 },
  card: { gap: 4 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
}));
