import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { adminMembers, type AdminMember } from '../../../api/adminMembers';
import { Button } from '../../../components/buttons/Button';
import { ListPage } from '../../../components/pages/ListPage';
import { ask } from '../../../feedback/ask';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { SelectionSwitch, useSelection } from '../shared/useSelection';
import { MemberDetailSheet } from './MemberDetailSheet';
import { PendingCard } from './PendingCard';
import { RejectionSheet } from './RejectionSheet';
import { BatchProgress, useBulkDecision } from './useBulkDecision';

const MAX_REGISTRATIONS = 50;

export function AdminPendingMembersScreen() {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const { send, isBusy } = useSend();
  const [opened, setOpened] = useState<AdminMember | null>(null);
  const [rejected, setRejected] = useState<AdminMember[] | null>(null);
  const selection = useSelection<AdminMember>(({ uuid }) => uuid);

  const list = usePaginatedList({
    key: ['admin', 'members', 'pending'],
    fetcher: () => adminMembers.list({ status: 'pending_admin', limit: MAX_REGISTRATIONS }),
    pageSize: Infinity,
    shows: ['members'],
    refusal: t('admin.common.error'),
    failure: () => t('admin.common.networkError'),
  });
  const { data: members } = list;
  // Members on whom a colleague has decided meanwhile have left the list: they are no longer picked.
  const picked = selection.picked.filter(
    (row) => members.some(({ uuid }) => uuid === row.uuid) && !isBusy(row.uuid),
  );
  const remove = (uuid: string) => list.change((rows) => rows.filter((row) => row.uuid !== uuid));
  const bulk = useBulkDecision(remove, selection.stop);

  const settle = async (
    { uuid }: AdminMember,
    decide: () => ReturnType<typeof adminMembers.approve>,
    done: string,
  ) => {
    const answer = await send(decide, {
      key: uuid,
      done,
      refusal: t('admin.common.error'),
      failure: (error) => (error as Error).message || t('admin.common.error'),
    });
    if (answer) remove(uuid);
    return !!answer;
  };
  const askToApprove = (member: AdminMember) =>
    ask(
      t('admin.common.confirm'),
      `Approuver ${member.name} ?\n\nLe membre recevra un email de bienvenue et pourra se connecter.`,
      {
        no: t('admin.common.cancel'),
        yes: t('admin.common.confirm'),
        onYes: () =>
          settle(member, () => adminMembers.approve(member.uuid), `${member.name} approuvé`),
      },
    );
  const askToApproveAll = () =>
    ask(
      'Approuver en lot',
      `Approuver ${picked.length} inscription(s) ?\n\nChaque membre recevra un email de bienvenue.`,
      { yes: 'Approuver tout', onYes: () => bulk.approve(picked) },
    );
  const reject = async (reason: string) => {
    if (!rejected) return;
    const [member] = rejected;
    if (selection.isOn) {
      setRejected(null);
      return bulk.reject(rejected, reason);
    }
    const isDone = await settle(
      member!,
      () => adminMembers.reject(member!.uuid, reason),
      `${member!.name} rejeté`,
    );
    // The administrator may have opened the sheet for another member meanwhile.
    if (isDone) setRejected((open) => (open === rejected ? null : open));
  };

  const isPicking = selection.isOn;
  const areAllPicked = picked.length === members.length;
  return (
    <>
      <ListPage
        title={isPicking ? `${picked.length} sélectionné(s)` : undefined}
        right={
          (isPicking || members.length > 0) &&
          !bulk.progress && <SelectionSwitch selection={selection} />
        }
        onBack={() => backToDashboard(navigation)}
        list={list}
        renderItem={({ item }) => (
          <PendingCard
            member={item}
            isBusy={isBusy(item.uuid)}
            isPicked={isPicking ? selection.isPicked(item) : undefined}
            onPick={() => selection.toggle(item)}
            onOpen={() => setOpened(item)}
            onOpenProfile={() => navigation.navigate('UserProfile', { userUuid: item.uuid })}
            onApprove={() => askToApprove(item)}
            onReject={() => setRejected([item])}
          />
        )}
        empty={{ icon: 'check-circle', title: t('admin.common.empty') }}
        end={null}
        footer={
          isPicking && !bulk.progress ? (
            <View style={layout.columns}>
              <Button
                look="green"
                icon="check"
                label={`Approuver (${picked.length})`}
                accessibilityLabel={`Approuver ${picked.length} inscription(s)`}
                disabled={picked.length === 0}
                onPress={askToApproveAll}
                style={layout.fill}
              />
              <Button
                look="dangerOutline"
                icon="x"
                label={`Rejeter (${picked.length})`}
                accessibilityLabel={`Rejeter ${picked.length} inscription(s)`}
                disabled={picked.length === 0}
                onPress={() => setRejected(picked)}
                style={layout.fill}
              />
            </View>
          ) : undefined
        }
      >
        {isPicking && !bulk.progress && (
          <View style={[layout.columns, styles.bar]}>
            <Button
              look="outline"
              size="card"
              label={areAllPicked ? 'Tout désélectionner' : 'Tout sélectionner'}
              accessibilityLabel="Tout sélectionner"
              onPress={() => selection.pick(areAllPicked ? [] : members)}
            />
            <Text style={texts.medium}>{`${picked.length}/${members.length}`}</Text>
          </View>
        )}
      </ListPage>
      <MemberDetailSheet
        member={opened}
        isBusy={!!opened && isBusy(opened.uuid)}
        onClose={() => setOpened(null)}
        onApprove={askToApprove}
        onReject={(member) => setRejected([member])}
        onJudged={(uuid, verified) =>
          list.change((rows) =>
            rows.map((row) =>
              row.uuid === uuid ? { ...row, residence_doc_verified: verified } : row,
            ),
          )
        }
      />
      <RejectionSheet
        members={rejected}
        isBulk={isPicking}
        isBusy={!!rejected?.some(({ uuid }) => isBusy(uuid))}
        onClose={() => setRejected(null)}
        onReject={(reason) => void reject(reason)}
      />
      <BatchProgress progress={bulk.progress} />
    </>
  );
}

const styles = themedStyles(() => ({
  bar: {
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: Spacing.md,
    paddingBottom: Spacing.sm,
  },
}));
