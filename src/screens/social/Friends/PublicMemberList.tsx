import { useNavigation } from '@react-navigation/native';
import type { ComponentProps } from 'react';
import { View } from 'react-native';

import type { MemberSummary } from '../../../api/members';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ListPage } from '../../../components/pages/ListPage';
import { a11yImg } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';
import { toneColors, type Tone } from '../../../theme/tones';
import { FriendSkeletonCard, MemberCard } from './MemberCard';
import { memberLine, ratingText } from './memberLine';
import { RoundButton } from './RoundButton';

interface Props {
  list: ComponentProps<typeof ListPage<MemberSummary>>['list'];
  isAdding: (member: string) => boolean;
  onAdd: (member: MemberSummary) => unknown;
  query: string;
  isCompact: boolean;
}

export function PublicMemberList({ list, isAdding, onAdd, query, isCompact }: Props) {
  return (
    <ListPage
      embedded
      list={list}
      renderItem={({ item }) => {
        const row = { member: item, isAdding: isAdding(item.uuid), onAdd: () => void onAdd(item) };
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
      contentContainerStyle={{ gap: isCompact ? 6 : 10 }}
    />
  );
}

interface RowProps {
  member: MemberSummary;
  isAdding: boolean;
  onAdd: () => void;
}

interface Relation {
  icon: IconName;
  label: string;
  tone: Tone;
  spoken: (name: string) => string;
}

/** By `friendship_status`. Members with any other status can be added as friends. */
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
  const navigation = useNavigation();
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

function CompactRow({ member, isAdding, onAdd }: RowProps) {
  const navigation = useNavigation();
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
          needsNetwork
          waiting={isAdding && 'spinner'}
          onPress={onAdd}
        />
      )}
    </MemberCard>
  );
}

const styles = themedStyles(() => ({
  // With its margin it takes as much room as a `RoundButton`.
  mark: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    margin: 5,
    borderRadius: Radius.full,
  },
}));
