import { Text, View } from 'react-native';

import type { ChallengeReward, UserChallenge } from '../../../api/readingChallenges';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Icon } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { useSpoken } from '../../../hooks/useSpoken';
import { useTimed } from '../../../hooks/useTimed';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yImg, MIN_TAP_SIZE } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import type { Tone } from '../../../theme/tones';
import { daysRemaining, formatAvailableUntil, formatDaysLeft } from './challengeDays';

const RARITIES = new Map<string | undefined, Tone>([
  ['legendary', 'warning'],
  ['epic', 'gold'],
  ['rare', 'info'],
  ['uncommon', 'success'],
]);

const isCompleted = ({ progress, target }: UserChallenge) => progress >= target;

const badgesOf = ({ rewards }: UserChallenge): ChallengeReward[] =>
  (rewards ?? []).filter(({ badgeKey }) => badgeKey);

function spokenText(challenge: UserChallenge, end: string): string {
  const { title, progress, target, unit, joined, totalXp = 0 } = challenge;
  const badges = badgesOf(challenge).map(({ badgeName }) => badgeName);
  return [
    `${title}. ${progress} sur ${target} ${unit}.`,
    end && `${end}.`,
    joined ? 'Rejoint.' : 'Non rejoint.',
    totalXp > 0 && `Récompense : ${totalXp} XP.`,
    badges.length > 0 && `Badges : ${badges.join(', ')}.`,
  ]
    .filter(Boolean)
    .join(' ');
}

interface Props {
  challenge: UserChallenge;
  isJoining: boolean;
  onPress: () => void;
  onJoin: () => unknown;
}

export function ChallengeRow({ challenge, isJoining, onPress, onJoin }: Props) {
  const { t, lang } = useLanguage();
  const { title, description, joined, icon_name: icon, endsAt } = challenge;
  const isDone = isCompleted(challenge);
  const daysLeft = useTimed((now) => daysRemaining(endsAt, now));
  const end = joined ? formatDaysLeft(daysLeft, t) : formatAvailableUntil(endsAt, t, lang);

  // "Rejoindre" stands beside the large button, not in it: screen readers skip what is inside a
  // button.
  return (
    <View style={[styles.row, isDone && styles.done]}>
      <Touch label={spokenText(challenge, end)} onPress={onPress} style={styles.main}>
        <View style={styles.top}>
          <View style={styles.tile}>
            <Icon name={icon || 'trophy'} size={20} color={Colors.gold} />
          </View>
          <View style={layout.lines}>
            <View style={styles.heading}>
              <OneLineText style={[texts.strong, styles.title]}>{title}</OneLineText>
              <View style={styles.badges}>
                {isDone && <RewardBadge challenge={challenge} />}
                {isDone ? (
                  <StatusBadge label={t('challenge.completed')} icon="trophy" variant="warning" />
                ) : (
                  joined && (
                    <StatusBadge label={t('challenge.joined_badge')} icon="check" variant="gold" />
                  )
                )}
              </View>
            </View>
            {description ? (
              <ShortText lines={2} style={texts.small}>
                {description}
              </ShortText>
            ) : null}
          </View>
        </View>
        <Progress challenge={challenge} />
        <Rewards challenge={challenge} />
        <BottomLine challenge={challenge} daysLeft={daysLeft} />
      </Touch>
      {!joined && !isDone && (
        <Button
          size="card"
          label={isJoining ? '…' : t('challenge.join')}
          accessibilityLabel={t('challenge.join_a11y', { title })}
          disabled={isJoining}
          onPress={onJoin}
          style={[styles.join, isJoining && styles.joining]}
        />
      )}
    </View>
  );
}

function RewardBadge({ challenge }: { challenge: UserChallenge }) {
  const { t } = useLanguage();
  const { reward } = challenge;
  const isWon = isCompleted(challenge);
  const spoken = useSpoken(
    a11yImg(
      isWon && reward ? t('challenge.reward_unlocked', { reward }) : t('challenge.reward_locked'),
    ),
  );
  if (!isWon) {
    return (
      <View {...spoken} style={styles.reward}>
        <StatusBadge label={t('challenge.locked')} icon="lock" />
      </View>
    );
  }
  if (!reward) return null;
  return (
    <View {...spoken} style={styles.reward}>
      <StatusBadge label={reward} icon="check-circle" variant="warning" />
    </View>
  );
}

function Progress({ challenge }: { challenge: UserChallenge }) {
  const { progress, target, unit } = challenge;
  const isDone = isCompleted(challenge);
  const percent = isDone ? 100 : Math.min(100, Math.round((progress / target) * 100));
  return (
    <View style={styles.progress}>
      <View
        accessibilityRole="progressbar"
        accessibilityLabel={`Progression de « ${challenge.title} »`}
        aria-valuemin={0}
        aria-valuemax={target}
        aria-valuenow={progress}
        aria-valuetext={`${progress} sur ${target} ${unit}`}
        style={styles.track}
      >
        <ProgressBar percent={percent} height={6} color={isDone ? Colors.warning : Colors.gold} />
      </View>
      <Text style={texts.fine}>{`${progress} / ${target} ${unit}`}</Text>
    </View>
  );
}

function Rewards({ challenge }: { challenge: UserChallenge }) {
  const { rewards, totalXp = 0 } = challenge;
  if (!rewards?.length) return null;
  return (
    <View style={styles.badges}>
      {!isCompleted(challenge) && <RewardBadge challenge={challenge} />}
      {totalXp > 0 && <StatusBadge label={`+${totalXp} XP`} icon="zap" variant="warning" />}
      {badgesOf(challenge).map(({ badgeKey, badgeName = '', badgeIcon = 'award', rarity }) => (
        <StatusBadge
          key={badgeKey}
          label={badgeName}
          icon={badgeIcon}
          variant={RARITIES.get(rarity)}
        />
      ))}
    </View>
  );
}

function BottomLine({ challenge, daysLeft }: { challenge: UserChallenge; daysLeft: number }) {
  const { t, lang } = useLanguage();
  let icon = 'calendar';
  let text = formatAvailableUntil(challenge.endsAt, t, lang);
  let color = Colors.textFaint;
  if (isCompleted(challenge)) {
    icon = 'trophy';
    text = t('challenge.completed');
    color = Colors.warning;
  } else if (challenge.joined) {
    icon = 'chevron-right';
    text = formatDaysLeft(daysLeft, t);
    color = daysLeft <= 3 ? Colors.danger : daysLeft <= 7 ? Colors.warning : Colors.textMuted;
  }
  return (
    <View style={styles.bottom}>
      <Icon name={icon} size={13} color={color} />
      <Text style={[texts.fine, layout.shrink, { color }]}>{text}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: {
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgInput,
  },
  done: { borderColor: Colors.warningBorder, backgroundColor: Colors.warningCard },
  main: { gap: Spacing.sm, minHeight: MIN_TAP_SIZE, padding: 12, borderRadius: Radius.md },
  top: { flexDirection: 'row', gap: 10 },
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.sm,
    backgroundColor: Colors.goldBg,
  },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
  title: { flexGrow: 1, maxWidth: '100%' },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 4, maxWidth: '100%' },
  reward: { maxWidth: '100%' },
  progress: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 10,
    rowGap: 4,
  },
  track: { flexGrow: 1, flexBasis: 96 },
  bottom: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  join: { alignSelf: 'flex-end', minWidth: 104, marginHorizontal: 12, marginBottom: 12 },
  joining: { opacity: 0.5 },
}));
