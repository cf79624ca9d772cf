import { View } from 'react-native';

import type { MemberSummary } from '../../../api/members';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Button } from '../../../components/buttons/Button';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { toneColors, type Tone } from '../../../components/notices/tones';
import { ListPage } from '../../../components/pages/ListPage';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';
import { a11yImg } from '../../../utils/a11y';
import { FriendSkeletonCard, MemberCard } from './MemberCard';
import { memberLine, ratingText } from './memberLine';
import { RoundButton } from './RoundButton';
import type { usePublicMembers } from './usePublicMembers';

interface Props {
  found: ReturnType<typeof usePublicMembers>;
  query: string;
  isOffline: boolean;
  /** Close together, to look through them all. */
  isCompact: boolean;
}

/** Members whom everyone may see, with a way to become friends. */
export function PublicMemberList({ found, query, isOffline, isCompact }: Props) {
  const { members, isSearching, isAdding, add } = found;
  return (
    <ListPage
      embedded
      list={{
        data: members,
        loading: isSearching && members.length === 0,
        loadingMore: false,
        refreshing: found.isRefreshing,
        hasMore: false,
        error: found.failure,
        reset: found.refresh,
        onEndReached: () => undefined,
        onRefresh: found.refresh,
      }}
      renderItem={({ item }) => {
        const row = {
          member: item,
          isOffline,
          isAdding: isAdding(item.uuid),
          onAdd: () => void add(item),
        };
        return isCompact ? <CompactRow {...row} /> : <PublicRow {...row} />;
      }}
      skeleton={FriendSkeletonCard}
      empty={{
        icon: query ? 'search' : 'users',
        title: query
          ? `Aucun membre public trouvé pour «\u00a0${query}\u00a0».`
          : 'Aucun membre à profil public pour le moment.',
      }}
      end={null}
      contentContainerStyle={isCompact ? styles.close : styles.apart}
    />
  );
}

interface RowProps {
  member: MemberSummary;
  isOffline: boolean;
  isAdding: boolean;
  onAdd: () => void;
}

interface Relation {
  icon: IconName;
  label: string;
  tone: Tone;
  /** How the mark alone is spoken. */
  spoken: (name: string) => string;
}

/** How a member stands to the one who searches. Whoever is not in here can be added. */
const RELATIONS = new Map<unknown, Relation>([
  [
    'accepted',
    { icon: 'check', label: 'Ami', tone: 'green', spoken: (name) => `${name} est déjà votre ami` },
  ],
  [
    'pending_sent',
    {
      icon: 'clock',
      label: 'Envoyée',
      tone: 'neutral',
      spoken: (name) => `Demande d'ami envoyée à ${name}`,
    },
  ],
  [
    'pending_received',
    {
      icon: 'clock',
      label: 'À traiter',
      tone: 'gold',
      spoken: (name) => `${name} vous a envoyé une demande d'ami`,
    },
  ],
]);

function PublicRow({ member, isAdding, onAdd }: RowProps) {
  const navigation = useAppNavigation();
  const { uuid, name } = member;
  const relation = RELATIONS.get(member.friendship_status);
  return (
    <MemberCard
      member={member}
      line={memberLine(member, 'Membre Relais')}
      rating={ratingText(member)}
      onOpen={() => navigation.navigate('UserProfile', { userUuid: uuid })}
    >
      {relation ? (
        <StatusBadge icon={relation.icon} label={relation.label} variant={relation.tone} />
      ) : (
        <Button
          needsNetwork
          size="card"
          look="tinted"
          icon="user-plus"
          label="Ajouter"
          accessibilityLabel={`Ajouter ${name} en ami`}
          loading={isAdding}
          onPress={onAdd}
        />
      )}
    </MemberCard>
  );
}

function CompactRow({ member, isOffline, isAdding, onAdd }: RowProps) {
  const navigation = useAppNavigation();
  const { uuid, name } = member;
  const relation = RELATIONS.get(member.friendship_status);
  const { text, background } = toneColors(relation?.tone ?? 'neutral');
  const rating = ratingText(member);
  const city = member.city || 'Ville non renseignée';
  return (
    <MemberCard
      isCompact
      member={member}
      line={memberLine({ ...member, city }, 'Relais') + (rating ? ` · ★${rating}` : '')}
      onOpen={() => navigation.navigate('UserProfile', { userUuid: uuid })}
    >
      {relation ? (
        <View
          {...a11yImg(relation.spoken(name))}
          style={[styles.mark, { backgroundColor: background }]}
        >
          <Icon name={relation.icon} size={16} color={text} />
        </View>
      ) : (
        <RoundButton
          icon="user-plus"
          accessibilityLabel={`Ajouter ${name} en ami`}
          isOffline={isOffline}
          waiting={isAdding && 'spinner'}
          onPress={onAdd}
        />
      )}
    </MemberCard>
  );
}

const styles = themedStyles(() => ({
  close: { gap: 6 },
  apart: { gap: 10 },
  // In the middle of the room that a button takes.
  mark: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    margin: 5,
    borderRadius: Radius.full,
  },
}));
