import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { adminMembers, hasRole, type AdminMember, type GivenRole } from '../../../api/adminMembers';
import { SearchField } from '../../../components/inputs/SearchField';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { ListPage } from '../../../components/pages/ListPage';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';
import { useHeightAboveKeyboard } from '../../../platform/input/heightAboveKeyboard';
import { useAuth } from '../../../session/AuthProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { AdminCard, MemberCard } from './MemberCards';
import { isSuperAdministrator, withRole } from './memberRoles';
import { MemberSheet } from './MemberSheet';

type Tab = 'admins' | 'members';

const PAGE = 30;
const RELOAD_EVERY_MS = 30_000;

export function AdminRolesScreen() {
  const { user } = useAuth();
  const navigation = useNavigation();
  const [tab, setTab] = useState<Tab>('admins');
  const [search, setSearch] = useState('');
  const [opened, setOpened] = useState<AdminMember | null>(null);
  const { send, isBusy } = useSend();
  const isTyping = useHeightAboveKeyboard() !== null;
  const wanted = search.trim();

  const admins = usePaginatedList({
    key: ['admin', 'members', 'in charge'],
    fetcher: (page) =>
      adminMembers.list({ status: 'active', role_filter: 'responsable', page, limit: PAGE }),
    pageSize: PAGE,
    shows: ['members'],
    every: tab === 'admins' ? RELOAD_EVERY_MS : undefined,
  });
  const members = usePaginatedList({
    key: ['admin', 'members', 'active', wanted],
    fetcher: async (page) => {
      const answer = await adminMembers.list({
        status: 'active',
        page,
        limit: PAGE,
        search: wanted,
      });
      const others = answer.data?.filter(
        (member) => !isSuperAdministrator(member) && member.uuid !== user?.uuid,
      );
      const hasMore = answer.pagination?.hasMore ?? answer.data?.length === PAGE;
      return { ...answer, data: others, pagination: { ...answer.pagination, hasMore } };
    },
    pageSize: PAGE,
    shows: ['members'],
  });

  // Colleagues change roles too: the open sheet follows the list.
  const chosen = opened && (members.data.find(({ uuid }) => uuid === opened.uuid) ?? opened);

  const toggleRole = async (member: AdminMember, role: GivenRole) => {
    const isGiven = !hasRole(member, role);
    const answer = await send(() => adminMembers.giveRole(member.uuid, role, isGiven), {
      key: member.uuid,
      done: 'Rôle mis à jour',
      feel: 'success',
    });
    if (!answer) return;
    const renew = (row: AdminMember) =>
      row.uuid === member.uuid ? withRole(row, role, isGiven) : row;
    setOpened((open) => open && renew(open));
    // The sheet may open again before the list has been reloaded.
    members.change((rows) => rows.map(renew));
  };
  const openProfile = (userUuid: string) => navigation.navigate('UserProfile', { userUuid });

  // Without a total, the rows can be counted only once all pages have come.
  const count = admins.total ?? (admins.hasMore || admins.error ? undefined : admins.data.length);
  const page = {
    right: false,
    onBack: () => backToDashboard(navigation),
  };
  const head = (
    <>
      {/* The keyboard leaves little room on a small phone: the members found need it. */}
      {!isTyping && (
        <InfoBanner
          message="Les administrateurs peuvent valider les membres, gérer les emprunts et envoyer des rappels Facebook."
          style={styles.banner}
        />
      )}
      <SegmentedTabs
        tabs={[
          {
            key: 'admins',
            label: count === undefined ? 'Responsables' : `Responsables (${count})`,
          },
          { key: 'members', label: 'Promouvoir un membre' },
        ]}
        activeKey={tab}
        onTabPress={setTab}
      />
    </>
  );
  return (
    <>
      {tab === 'admins' ? (
        <ListPage
          key="admins"
          {...page}
          list={admins}
          renderItem={({ item }) => (
            <AdminCard
              member={item}
              isOwn={item.uuid === user?.uuid || item.id === user?.id}
              onOpenProfile={openProfile}
            />
          )}
          empty={{ icon: 'shield', title: 'Aucun responsable trouvé.' }}
        >
          {head}
        </ListPage>
      ) : (
        <ListPage
          key="members"
          {...page}
          list={members}
          renderItem={({ item }) => <MemberCard member={item} onPress={() => setOpened(item)} />}
          empty={{ icon: 'users', title: 'Aucun membre actif trouvé.' }}
        >
          {head}
          <SearchField
            value={search}
            onChangeText={setSearch}
            placeholder="Rechercher un membre…"
            accessibilityLabel="Rechercher un membre"
            style={styles.search}
          />
        </ListPage>
      )}
      <MemberSheet
        member={chosen}
        isBusy={!!chosen && isBusy(chosen.uuid)}
        onToggle={(role) => chosen && void toggleRole(chosen, role)}
        onOpenProfile={openProfile}
        onClose={() => setOpened(null)}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  banner: { marginHorizontal: Spacing.md, marginVertical: Spacing.sm },
  search: { marginHorizontal: Spacing.md, marginVertical: Spacing.sm },
}));
