import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { ScrollView, Text, View } from 'react-native';

import { challenges, type ChallengeParticipant, type FriendChallenge } from '../../api/challenges';
import { apiErrorMessage } from '../../api/client/errors';
import type { RootParams } from '../../app/navigation/params';
import { Button } from '../../components/buttons/Button';
import { ProgressBar } from '../../components/figures/ProgressBar';
import { Avatar } from '../../components/members/Avatar';
import { StatusBadge } from '../../components/notices/StatusBadge';
import { Page } from '../../components/pages/Page';
import { RecordPlaceholder } from '../../components/pages/RecordPlaceholder';
import { Roomy } from '../../components/texts/Roomy';
import { useNewFailure } from '../../hooks/useNewFailure';
import { useRecord } from '../../hooks/useRecord';
import { useFailureToast, useSend } from '../../hooks/useSend';
import { a11yHdr } from '../../platform/a11y';
import { useAuth } from '../../session/AuthProvider';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, frame, Spacing } from '../../theme/tokens';
import { counted } from '../../utils/counted';
import { GENRES_ALL } from '../../utils/genres';
import { haptic } from '../../utils/haptic';
import { monthName } from './shared/challengeTexts';

const MISSING = {
  title: 'Défi introuvable',
  text: "Ce défi n'existe plus ou vous n'y avez pas accès.",
};

export function FriendChallengeDetailScreen() {
  const { uuid } = useRoute<RouteProp<RootParams, 'FriendChallengeDetail'>>().params;
  const tellFailure = useFailureToast();
  const record = useRecord(['challenge', uuid], () => challenges.get(uuid), {
    // Each returned book counts for the challenge.
    shows: ['challenges', 'loans'],
    mayBeDeleted: true,
    refusal: 'Erreur',
  });
  const { data: challenge, error, change } = record;
  useNewFailure(error, (reason) => tellFailure(reason, { failure: apiErrorMessage }));

  if (challenge) return <Challenge challenge={challenge} onChange={change} />;
  return <RecordPlaceholder record={record} refused={MISSING} />;
}

interface ChallengeProps {
  challenge: FriendChallenge;
  onChange: (apply: (challenge: FriendChallenge) => FriendChallenge) => void;
}

function Challenge({ challenge, onChange }: ChallengeProps) {
  const { user } = useAuth();
  const { name, genre_filter: genre, target_count: target, month, participants = [] } = challenge;
  const own = participants.find((participant) => participant.uuid === user?.uuid);
  const showAnswer = (status: 'accepted' | 'declined') =>
    onChange((known) => ({
      ...known,
      participants: known.participants?.map((each) =>
        each.uuid === user?.uuid ? { ...each, status } : each,
      ),
    }));
  return (
    <Page edges={['top', 'bottom']}>
      <ScrollView contentContainerStyle={styles.content}>
        <Text style={texts.title}>{name}</Text>
        {genre ? <Text style={texts.muted}>Genre : {genre}</Text> : null}
        <Text style={texts.muted}>Objectif : {counted(target, 'livre')}</Text>
        <Text style={texts.muted}>{monthName(month)}</Text>
        {own?.status === 'pending' && <Answer uuid={challenge.uuid} onAnswered={showAnswer} />}
        <Text {...a11yHdr(2)} style={[texts.heading, styles.section]}>
          Participants
        </Text>
        {participants.map((participant) => (
          <Participant
            key={participant.uuid}
            participant={participant}
            isOwn={participant === own}
          />
        ))}
        {own?.status === 'accepted' && <FindBooks genre={genre} />}
      </ScrollView>
    </Page>
  );
}

interface AnswerProps {
  uuid: string;
  onAnswered: (status: 'accepted' | 'declined') => void;
}

function Answer({ uuid, onAnswered }: AnswerProps) {
  const { send, isBusy } = useSend();
  const respond = async (action: 'accept' | 'decline') => {
    void haptic('light');
    const answered = await send(() => challenges.respond(uuid, action), {
      done: action === 'accept' ? 'Défi accepté !' : 'Invitation refusée.',
      failure: apiErrorMessage,
    });
    // Takes the buttons away at once: the page may need a while to load again.
    if (answered) onAnswered(action === 'accept' ? 'accepted' : 'declined');
  };
  return (
    <View style={styles.answers}>
      <Button
        label="Accepter"
        accessibilityLabel="Accepter le défi"
        disabled={isBusy()}
        onPress={() => void respond('accept')}
        style={layout.fill}
      />
      <Button
        look="dangerOutline"
        label="Refuser"
        accessibilityLabel="Refuser le défi"
        disabled={isBusy()}
        onPress={() => void respond('decline')}
        style={layout.fill}
      />
    </View>
  );
}

interface ParticipantProps {
  participant: ChallengeParticipant;
  isOwn: boolean;
}

function Participant({ participant, isOwn }: ParticipantProps) {
  const { uuid, name, avatar, progress = 0, target = 0, status } = participant;
  const share = target > 0 ? Math.min(progress / target, 1) : 0;
  return (
    <View style={styles.participant}>
      <Avatar uri={avatar} name={name} size={40} userUuid={uuid} />
      <View style={layout.lines}>
        <View style={styles.standing}>
          <Roomy>
            <Text style={texts.strong}>{name}</Text>
            <Text style={texts.small}>
              {progress} / {counted(target, 'livre')}
            </Text>
          </Roomy>
          <View style={styles.tags}>
            {isOwn && <StatusBadge label="Vous" variant="gold" />}
            {status === 'pending' && <StatusBadge label="En attente" />}
            {status === 'declined' && <StatusBadge label="Refusé" variant="red" />}
          </View>
        </View>
        <View style={styles.bar}>
          <ProgressBar percent={100 * share} height={6} trackColor={Colors.borderFaint} />
        </View>
      </View>
    </View>
  );
}

function FindBooks({ genre }: { genre?: string | null }) {
  const navigation = useNavigation();
  // The catalogue filters by its own genres only.
  const known = GENRES_ALL.find((each) => each === genre);
  return (
    <Button
      look="outline"
      icon="search"
      label={genre ? `Trouver des livres ${genre}` : 'Parcourir le catalogue'}
      accessibilityLabel={
        genre
          ? `Trouver des livres ${genre} dans le catalogue`
          : 'Parcourir le catalogue pour trouver des livres'
      }
      onPress={() => navigation.navigate('Catalogue', known ? { genre: known } : undefined)}
    />
  );
}

const styles = themedStyles(() => ({
  content: { gap: Spacing.sm, padding: Spacing.md, paddingBottom: Spacing.xxl },
  section: { marginTop: Spacing.md },
  answers: { flexDirection: 'row', gap: Spacing.sm, marginTop: Spacing.sm },
  participant: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    padding: 12,
    ...frame(),
  },
  standing: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
  bar: { marginTop: 4 },
  tags: { alignItems: 'flex-end', gap: Spacing.xs },
}));
