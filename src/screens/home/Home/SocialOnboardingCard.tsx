import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { useNow } from '../../../hooks/useTimed';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { DAY } from '../../../utils/durations';
import { hasPosition } from '../../../utils/positions';
import { SectionHead } from './SectionHead';

const FIRST_WEEK_MS = 7 * DAY;

export const isNewcomer = (user: User | null | undefined, now: number) =>
  !!user?.created_at && now - Date.parse(user.created_at) <= FIRST_WEEK_MS;

interface Props {
  user: User | null;
  followedCount: number;
  salonsCount: number;
}

export function SocialOnboardingCard({ user, followedCount, salonsCount }: Props) {
  const navigation = useNavigation();
  const now = useNow();
  const steps: StepProps[] = [
    {
      num: 0,
      label: 'Complétez votre profil (localisation)',
      done: hasPosition(user),
      cta: 'Compléter',
      onPress: () => navigation.navigate('Profile'),
    },
    {
      num: 1,
      label: 'Ajoutez 2 amis qui lisent',
      done: (user?.friends_count ?? 0) >= 2,
      cta: 'Trouver des amis',
      onPress: () => navigation.navigate('Friends'),
    },
    {
      num: 2,
      label: 'Suivez 1 contributeur',
      done: followedCount >= 1,
      cta: 'Découvrir',
      onPress: () => navigation.navigate('TopContributors'),
    },
    {
      num: 3,
      label: 'Rejoignez 1 salon Corvane',
      done: salonsCount >= 1,
      cta: 'Voir les salons',
      onPress: () => navigation.navigate('Corvane'),
    },
  ];
  if (!isNewcomer(user, now) || steps.every(({ done }) => done)) return null;
  return (
    <View style={styles.card}>
      <SectionHead icon="sparkles" title="Bienvenue sur Tezi Varandel !" />
      <Text style={texts.muted}>4 étapes pour tirer le meilleur de l&apos;app :</Text>
      {steps.map((step) => (
        <Step key={step.num} {...step} />
      ))}
    </View>
  );
}

interface StepProps {
  done: boolean;
  num: number;
  label: string;
  cta: string;
  onPress: () => void;
}

const Step = ({ done, num, label, cta, onPress }: StepProps) => (
  <View style={styles.step}>
    <View style={[styles.badge, done && styles.badgeDone]}>
      {done ? (
        <Icon name="check" size={14} color="#fff" />
      ) : (
        <Text style={[texts.fine, texts.accent]}>{num || '!'}</Text>
      )}
    </View>
    <Text style={[texts.medium, layout.fill, done && styles.labelDone]}>{label}</Text>
    {!done && <Button size="card" label={cta} onPress={onPress} />}
  </View>
);

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.sm,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.lg,
    backgroundColor: Colors.goldCard,
  },
  step: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, minHeight: 44 },
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 24,
    height: 24,
    borderWidth: 1,
    borderColor: Colors.gold,
    borderRadius: Radius.full,
  },
  badgeDone: { backgroundColor: Colors.gold },
  labelDone: { color: Colors.textFaint, textDecorationLine: 'line-through' },
}));
