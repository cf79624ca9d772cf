import { useState } from 'react';
import { Text, View } from 'react-native';

import { challenges } from '../../api/challenges';
import { apiErrorMessage } from '../../api/client/errors';
import { friends as api } from '../../api/friends';
import type { MemberSummary } from '../../api/members';
import { Button } from '../../components/buttons/Button';
import { ChipGroup } from '../../components/inputs/ChipGroup';
import { ChoiceRow } from '../../components/inputs/ChoiceRow';
import { Input } from '../../components/inputs/Input';
import { Avatar } from '../../components/members/Avatar';
import { FormScreen } from '../../components/pages/FormScreen';
import { Page } from '../../components/pages/Page';
import { PageNotice } from '../../components/pages/PageNotice';
import { RecordNotice } from '../../components/pages/RecordNotice';
import { useToast } from '../../feedback/useToast';
import { useClosePage } from '../../hooks/useClosePage';
import { useRecord } from '../../hooks/useRecord';
import { useSend } from '../../hooks/useSend';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { counted } from '../../utils/counted';
import { haptic } from '../../utils/haptic';

const TARGETS = [1, 2, 3, 5, 10];
const GENRES = [
  'Classique',
  'Roman',
  'Fantasy',
  'Poesie',
  'Developpement',
  'Science',
  'Histoire',
  'Jeunesse',
  'Autre',
];
const ALL = '';
const MAX_FRIENDS = 3;

type Friend = Partial<MemberSummary> &
  Partial<Record<'user_uuid' | 'user_name' | 'display_name' | 'avatar', string | null>>;

const readFriend = (friend: Friend) => ({
  uuid: friend.uuid ?? friend.user_uuid ?? '',
  name: friend.name || friend.user_name || friend.display_name || '?',
  avatar: friend.avatar_url || friend.avatar,
});

export function FriendChallengeCreateScreen() {
  const [name, setName] = useState('');
  const [target, setTarget] = useState(2);
  const [genre, setGenre] = useState(ALL);
  const [picked, setPicked] = useState<string[]>([]);
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const closePage = useClosePage();
  const record = useRecord(['all friends'], () => api.list(), {
    // A refused challenge loads the friends again: somebody may no longer be one.
    shows: ['friends', 'challenges'],
  });
  const { data: listed, isLoading } = record;
  const friends = listed?.map(readFriend);
  const chosen = picked.filter(
    (uuid) => !friends || friends.some((friend) => friend.uuid === uuid),
  );

  const choose = (uuid: string) => {
    void haptic('light');
    if (chosen.includes(uuid)) setPicked(chosen.filter((other) => other !== uuid));
    else if (chosen.length >= MAX_FRIENDS) showToast('Maximum 3 amis par defi.', 'warning');
    else setPicked([...chosen, uuid]);
  };
  const create = async () => {
    void haptic('light');
    const challenge = {
      name: name.trim(),
      targetCount: target,
      ...(genre && { genreFilter: genre }),
      friendUuids: chosen,
    };
    const answer = await send(() => challenges.create(challenge), {
      done: 'Defi cree ! Vos amis sont invites.',
      refusal: 'Erreur lors de la creation.',
      failure: apiErrorMessage,
    });
    if (!answer) return;
    void haptic('success');
    closePage();
  };

  if (isLoading) {
    return (
      <Page>
        <PageNotice isWaiting />
      </Page>
    );
  }
  return (
    <FormScreen
      contentContainerStyle={styles.content}
      footer={
        <Button
          label="Creer le defi"
          disabled={name.trim() === '' || chosen.length === 0}
          loading={isBusy()}
          onPress={create}
        />
      }
    >
      <Input
        label="Nom du defi"
        placeholder="Ex: 2 livres en malgache ce mois-ci"
        value={name}
        onChangeText={setName}
        maxLength={150}
        style={layout.field}
      />
      <ChipGroup
        title={`Objectif : ${counted(target, 'livre')}`}
        options={TARGETS.map((count) => ({
          key: count,
          label: String(count),
          accessibilityLabel: `Objectif : ${count} livres`,
        }))}
        chosen={target}
        onPress={(count) => {
          void haptic('light');
          setTarget(count);
        }}
      />
      <ChipGroup
        title="Genre (optionnel)"
        options={[
          { key: ALL, label: 'Tous', accessibilityLabel: 'Tous les genres' },
          ...GENRES.map((each) => ({
            key: each,
            label: each,
            accessibilityLabel: `Filtrer par genre : ${each}`,
          })),
        ]}
        chosen={genre}
        onPress={(each) => {
          void haptic('light');
          setGenre(each);
        }}
      />
      <Text style={texts.medium}>
        Inviter des amis ({chosen.length}/{MAX_FRIENDS})
      </Text>
      {!friends ? (
        <RecordNotice record={record} />
      ) : friends.length === 0 ? (
        <Text style={[texts.muted, texts.italic]}>
          {"Vous n'avez pas encore d'amis. Ajoutez-en depuis l'ecran Communaute."}
        </Text>
      ) : (
        <View style={layout.stack}>
          {friends.map(({ uuid, name: friend, avatar }) => {
            const isChosen = chosen.includes(uuid);
            return (
              <ChoiceRow
                key={uuid}
                title={friend}
                picture={<Avatar uri={avatar} name={friend} size={40} userUuid={uuid} />}
                role="checkbox"
                mark="endRing"
                isChosen={isChosen}
                accessibilityLabel={`${isChosen ? 'Desinviter' : 'Inviter'} ${friend}`}
                onPress={() => choose(uuid)}
              />
            );
          })}
        </View>
      )}
    </FormScreen>
  );
}

const styles = themedStyles(() => ({
  content: { gap: Spacing.md, padding: Spacing.md },
}));
