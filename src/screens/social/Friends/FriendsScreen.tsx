import { useState } from 'react';
import { View } from 'react-native';

import { SearchField } from '../../../components/inputs/SearchField';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { Notice } from '../../../components/notices/Notice';
import { Page } from '../../../components/pages/Page';
import { useTypingPause } from '../../../hooks/useTypingPause';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { useHeightAboveKeyboard } from '../../../platform/input/heightAboveKeyboard';
import { Spinner } from '../../../platform/views/Spinner';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { FriendList } from './FriendList';
import { PublicMemberList } from './PublicMemberList';
import { RequestList } from './RequestList';
import { useFriendRequests, useFriends } from './useFriends';
import { SHORTEST_SEARCH, usePublicMembers } from './usePublicMembers';

type Tab = 'friends' | 'requests' | 'discover';

const SPINNER = 24;
/** With less height above the keyboard, tabs and notice hide to leave room for members. */
const CRAMPED = 450;

const PLACEHOLDERS = {
  friends: 'Rechercher un ami…',
  requests: 'Rechercher une demande…',
  discover: 'Filtrer les membres publics (nom, ville)…',
  all: 'Rechercher parmi tous les membres publics…',
};

export function FriendsScreen() {
  const [tab, setTab] = useState<Tab>('friends');
  const [typed, setTyped] = useState('');
  const query = useTypingPause(typed, 300).trim().toLowerCase();
  // From two characters on, the friends' tab searches all public members.
  const shown = tab === 'friends' && query.length >= SHORTEST_SEARCH ? 'all' : tab;
  const isPublic = shown === 'all' || shown === 'discover';

  const friends = useFriends();
  const requests = useFriendRequests();
  const found = usePublicMembers(query, isPublic);
  const isCramped = (useHeightAboveKeyboard() ?? CRAMPED) < CRAMPED;

  // Leaves room for the button that clears the field.
  const spinnerPlace = typed ? MIN_TAP_SIZE : 12;
  // With a key of its own, the list of another tab or search starts at its top.
  const key = `${shown} ${query}`;
  return (
    <Page>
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
        {found.isSearching && <Spinner style={[styles.spinner, { right: spinnerPlace }]} />}
      </View>
      {isPublic && !isCramped && (
        <Notice
          tone="info"
          icon={shown === 'all' ? 'info' : 'globe'}
          text={
            shown === 'all'
              ? 'Recherche parmi tous les membres publics. Tapez 2+ caractères.'
              : discovered(found.list.data.length)
          }
          style={styles.notice}
        />
      )}
      {isPublic ? (
        <PublicMemberList
          key={key}
          list={found.list}
          isAdding={found.isAdding}
          onAdd={found.add}
          query={query}
          isCompact={shown === 'discover'}
        />
      ) : shown === 'requests' ? (
        <RequestList
          key={key}
          list={requests.list}
          isAnswering={requests.isAnswering}
          onAnswer={requests.answer}
          query={query}
        />
      ) : (
        <FriendList
          key={key}
          list={friends.list}
          isRemoving={friends.isRemoving}
          onRemove={friends.askToRemove}
          query={query}
        />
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
