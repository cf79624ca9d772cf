import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { adminBorrows, type AdminBorrowRow } from '../../../api/adminBorrows';
import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { SearchField } from '../../../components/inputs/SearchField';
import { ListPage } from '../../../components/pages/ListPage';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { untilSearched, useTypingPause } from '../../../hooks/useTypingPause';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { SelectionSwitch, useSelection } from '../shared/useSelection';
import { ExtensionSheet } from './ExtensionSheet';
import { ForceTransferSheet } from './ForceTransferSheet';
import { LoanCard, LoanPlaceholder } from './LoanCard';
import { LoanSheet } from './LoanSheet';
import { useBulkExtension } from './useBulkExtension';
import { useReport } from './useReport';

const PAGE_SIZE = 25;

const FILTERS = [
  { key: 'active', label: 'En cours' },
  { key: 'overdue', label: 'En retard' },
  { key: 'pending,accepted', label: 'Demandes en attente' },
  { key: 'relay_pending,return_pending', label: 'Retours en cours' },
];

const keyOf = ({ borrow_uuid: uuid }: AdminBorrowRow) => uuid;

export function AdminBorrowsScreen() {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const { filter } = useRoute<RouteProp<MainStackParams, 'AdminBorrows'>>().params ?? {};
  const [status, setStatus] = useState(!filter || filter === 'active,overdue' ? 'active' : filter);
  const [typed, setTyped] = useState('');
  const search = useTypingPause(typed).trim();
  const list = usePaginatedList({
    key: ['all loans', status, search],
    fetcher: (page) => adminBorrows.list({ status, search, page, limit: PAGE_SIZE }),
    pageSize: PAGE_SIZE,
    keyOf,
    shows: ['loans'],
  });

  const selection = useSelection(keyOf);
  const bulk = useBulkExtension(selection);
  const { isExporting, exportPdf } = useReport();
  const [opened, setOpened] = useState<AdminBorrowRow | null>(null);
  const [extended, setExtended] = useState<AdminBorrowRow | null>(null);
  const [transferred, setTransferred] = useState<AdminBorrowRow | null>(null);
  // The open sheet follows its loan, and keeps showing one that has left the list.
  const latest = opened && list.data.find((row) => keyOf(row) === keyOf(opened));
  if (latest && latest !== opened) setOpened(latest);

  return (
    <>
      <ListPage
        title={selection.isOn ? `${selection.picked.length} sélectionné(s)` : undefined}
        right={list.data.length > 0 && !bulk.isRunning && <SelectionSwitch selection={selection} />}
        onBack={() => backToDashboard(navigation)}
        list={untilSearched(list, typed, search)}
        keyOf={keyOf}
        renderItem={({ item, index }) => (
          <LoanCard
            loan={item}
            place={index + 1}
            isPicked={selection.isOn ? selection.isPicked(item) : undefined}
            onPick={() => selection.toggle(item)}
            onOpen={() => setOpened(item)}
          />
        )}
        skeleton={LoanPlaceholder}
        empty={{ icon: 'book', title: t('admin.common.empty') }}
        footer={
          selection.isOn &&
          (bulk.isRunning ? (
            <Text aria-live="polite" style={[texts.medium, styles.progress]}>
              {bulk.progress}
            </Text>
          ) : (
            <Button
              icon="clock"
              label={`Prolonger de +7 jours (${selection.picked.length})`}
              accessibilityLabel={`Prolonger ${selection.picked.length} emprunt(s) de 7 jours`}
              disabled={selection.picked.length === 0}
              onPress={bulk.ask}
            />
          ))
        }
      >
        <View style={styles.controls}>
          <View style={layout.columns}>
            <SearchField
              placeholder="Membre, titre, téléphone…"
              value={typed}
              onChangeText={setTyped}
              style={layout.fill}
            />
            <Button
              look="outline"
              label={isExporting ? '…' : 'PDF'}
              accessibilityLabel={`Exporter la liste en PDF (filtre: ${status})`}
              disabled={isExporting}
              onPress={() => void exportPdf({ status, search })}
            />
          </View>
          <ChipGroup
            title="Statut"
            isTitleHidden
            options={FILTERS}
            chosen={status}
            onPress={setStatus}
          />
        </View>
      </ListPage>
      <LoanSheet
        loan={opened}
        onClose={() => setOpened(null)}
        onExtend={setExtended}
        onTransfer={setTransferred}
        onChange={(changed) =>
          list.change((rows) => rows.map((row) => (keyOf(row) === keyOf(changed) ? changed : row)))
        }
      />
      <ExtensionSheet loan={extended} onClose={() => setExtended(null)} />
      <ForceTransferSheet loan={transferred} onClose={() => setTransferred(null)} />
    </>
  );
}

const styles = themedStyles(() => ({
  controls: { gap: Spacing.sm, paddingHorizontal: Spacing.md, paddingBottom: Spacing.sm },
  progress: { minHeight: 48, paddingVertical: 14, textAlign: 'center' },
}));
