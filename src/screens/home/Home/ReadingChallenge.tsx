import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';

import { serviceTime } from '../../../api/client/clock';
import { readingChallenges, type UserChallenge } from '../../../api/readingChallenges';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr } from '../../../platform/a11y';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { daysRemaining, formatDaysLeft } from './challengeDays';
import { ChallengeRow } from './ChallengeRow';
import { ConfettiLayer } from './ConfettiLayer';

async function loadChallenges() {
  const { data, ...answer } = await readingChallenges.mine();
  if (!Array.isArray(data)) return { ...answer, success: false };
  // The service may leave out `progress` and `unit` until it has counted something.
  const counted = data.map((challenge) => ({
    ...challenge,
    progress: challenge.progress ?? 0,
    unit: challenge.unit ?? '',
  }));
  return { ...answer, data: counted };
}

export function ReadingChallenge() {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const navigation = useNavigation();
  const reduceMotion = useReduceMotion();
  const { send, isBusy } = useSend();
  const { data: challenges, isLoading } = useRecord(['readingChallenges'], loadChallenges, {
    onlyNew: true,
    shows: ['challenges', 'loans', 'reading', 'reviews'],
  });

  // `justCompleted` comes in one answer only: the victory is kept for the confetti.
  const [victory, setVictory] = useState<UserChallenge>();
  const won = challenges?.find(({ justCompleted }) => justCompleted);
  if (won && won.id !== victory?.id) setVictory(won);
  const celebrate = useEffectEvent((title: string) => {
    void haptic('celebration');
    showToast(t('challenge.celebration', { title }), 'success', 6000);
  });
  useEffect(() => {
    if (victory) celebrate(victory.title);
  }, [victory]);

  const join = async (id: UserChallenge['id']) => {
    if (isBusy()) return;
    void haptic('medium');
    const refusal = t('challenge.join_error');
    await send(() => readingChallenges.join(id), {
      key: String(id),
      done: t('challenge.joined'),
      refusal,
      failure: (error) => (error as Error).message || refusal,
    });
  };

  const open = ({ id, title, progress, target, unit, joined, endsAt }: UserChallenge) => {
    void haptic('light');
    const days = formatDaysLeft(daysRemaining(endsAt, serviceTime()), t);
    showToast(`${title} — ${progress}/${target} ${unit}. ${days}`, 'info');
    if (!joined) return;
    if (id === 'summer-10') navigation.navigate('Catalogue');
    if (id === 'malagasy-3') navigation.navigate('Catalogue', { initialSearch: 'malgache' });
  };

  if (!isLoading && !challenges?.length) return null;
  return (
    <View accessibilityRole="summary" accessibilityLabel={t('challenge.a11y_label')}>
      <Card style={styles.card}>
        <View style={styles.header}>
          <View style={styles.trophy}>
            <Icon name="trophy" size={18} color={Colors.warning} />
          </View>
          <View style={layout.fill}>
            <Text style={texts.label}>{t('challenge.kicker')}</Text>
            <Text {...a11yHdr(2)} style={texts.heading}>
              {t('challenge.title')}
            </Text>
          </View>
        </View>
        {challenges?.map((challenge) => (
          <ChallengeRow
            key={challenge.id}
            challenge={challenge}
            isJoining={isBusy(String(challenge.id))}
            onPress={() => open(challenge)}
            onJoin={() => join(challenge.id)}
          />
        )) ?? [0, 1, 2].map((place) => <Placeholder key={place} />)}
      </Card>
      {victory && !reduceMotion && <ConfettiLayer key={victory.id} />}
    </View>
  );
}

const Placeholder = () => (
  <View style={layout.stack}>
    <SkeletonBlock height={96} borderRadius={Radius.md} />
    <SkeletonBlock width="60%" height={12} />
  </View>
);

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  trophy: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.sm,
    backgroundColor: Colors.warningBg,
  },
}));
