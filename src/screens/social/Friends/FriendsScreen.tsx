import { useState } from 'react';
import { ActivityIndicator, View } from 'react-native';

import { SearchField } from '../../../components/inputs/SearchField';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { Notice } from '../../../components/notices/Notice';
import { Page } from '../../../components/pages/Page';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useTypingPause } from '../../../hooks/useTypingPause';
import { useKeyboardRoom } from '../../../platform/keyboardRoom';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { MIN_TAP_SIZE } from '../../../utils/a11y';
import { counted } from '../../../utils/counted';
import { FriendList } from './FriendList';
import { PublicMemberList } from './PublicMemberList';
import { RequestList } from './RequestList';
import { useFriendRequests, useFriends } from './useFriends';
import { SHORTEST, usePublicMembers } from './usePublicMembers';

type Tab = 'friends' | 'requests' | 'discover';

const TYPING_PAUSE = 300;
const SPINNER = 24;
/** A keyboard that leaves less than this leaves no room for members below the tabs and the notice. */
const CRAMPED = 450;

const PLACEHOLDERS = {
  friends: 'Rechercher un ami…',
  requests: 'Rechercher une demande…',
  discover: 'Filtrer les membres publics (nom, ville)…',
  all: 'Rechercher parmi tous les membres publics…',
};

/** The member's friends, those who ask to be, and those who could be. */
export function FriendsScreen() {
  const [tab, setTab] = useState<Tab>('friends');
  const [typed, setTyped] = useState('');
  const query = useTypingPause(typed, TYPING_PAUSE).trim().toLowerCase();
  // From two characters on, friends are looked for in the whole community.
  const shown = tab === 'friends' && query.length >= SHORTEST ? 'all' : tab;
  const isPublic = shown === 'all' || shown === 'discover';

  const friends = useFriends();
  const requests = useFriendRequests();
  const found = usePublicMembers(query, isPublic);
  const { isOffline } = useOfflineDisabled();
  const isCramped = (useKeyboardRoom() ?? CRAMPED) < CRAMPED;

  // Beside the button that clears the field.
  const spinnerPlace = typed ? MIN_TAP_SIZE : 12;
  const list = { query, isOffline };
  // Another tab or search is read from its top.
  const start = `${shown} ${query}`;
  return (
    <Page title="Mes amis">
      {!isCramped && (
        <SegmentedTabs
          tabs={[
            { key: 'friends', label: 'Amis' },
            { key: 'requests', label: 'Demandes', badge: requests.list.data.length },
            { key: 'discover', label: 'Découvrir' },
          ]}
          activeKey={tab}
          onTabPress={setTab}
        />
      )}
      <View style={styles.search}>
        <SearchField
          value={typed}
          onChangeText={setTyped}
          placeholder={PLACEHOLDERS[shown]}
          accessibilityLabel="Barre de recherche"
          accessibilityHint={PLACEHOLDERS[shown]}
          inputStyle={found.isSearching && { paddingRight: spinnerPlace + SPINNER }}
        />
        {found.isSearching && (
          <ActivityIndicator
            size="small"
            color={Colors.gold}
            style={[styles.spinner, { right: spinnerPlace }]}
          />
        )}
      </View>
      {isPublic && !isCramped && (
        <Notice
          tone="info"
          icon={shown === 'all' ? 'info' : 'globe'}
          text={
            shown === 'all'
              ? 'Recherche parmi tous les membres publics. Tapez 2+ caractères.'
              : discovered(found.members.length)
          }
          style={styles.notice}
        />
      )}
      {isPublic ? (
        <PublicMemberList key={start} {...list} found={found} isCompact={shown === 'discover'} />
      ) : shown === 'requests' ? (
        <RequestList key={start} {...list} requests={requests} />
      ) : (
        <FriendList key={start} {...list} friends={friends} />
      )}
    </Page>
  );
}

const discovered = (count: number) =>
  count > 0
    ? `${counted(count, 'membre')} à profil public. Filtrez par nom ou ville.`
    : 'Tous les membres à profil public. Filtrez par nom ou ville si besoin.';

const styles = themedStyles(() => ({
  search: { margin: Spacing.md, marginBottom: Spacing.sm },
  spinner: { position: 'absolute', top: 13, pointerEvents: 'none' },
  notice: { marginHorizontal: Spacing.md, marginBottom: Spacing.xs },
}));
