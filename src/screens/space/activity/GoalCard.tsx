import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { ReadingGoal } from '../../../api/reading';
import { Touch } from '../../../components/buttons/Touch';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { useTimed } from '../../../hooks/useTimed';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { adaptiveShadow, Colors, Radius, Spacing } from '../../../theme/tokens';
import { yearAt } from '../../../utils/dates';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { useGoal } from '../Profile/spaceData';
import { GoalEditor } from '../reading/GoalEditor';

export function GoalCard() {
  const navigation = useNavigation();
  const record = useGoal();
  const { data: goal, isLoading, failure, change } = record;
  const thisYear = useTimed(yearAt);
  const {
    year = thisYear,
    target_books: target,
    books_read: read = 0,
    progress_pct: pct = 0,
  } = goal ?? {};
  // In January the stored answer is still last year's.
  const isOfThisYear = year >= thisYear;
  const isUnknown = !goal && (isLoading || failure !== null);
  const unset = isUnknown
    ? `Objectif ${thisYear}`
    : `Définir mon objectif de lecture pour ${thisYear}`;
  const label = target
    ? `Objectif ${year} : ${read} sur ${target} livres lus, ${pct} pour cent`
    : unset;
  return (
    <Card
      style={[
        styles.card,
        { borderColor: target ? Colors.goldBorder : Colors.borderFaint },
        pct >= 100 && adaptiveShadow().gold,
      ]}
    >
      <Touch
        label={label}
        hint="Ouvre le récapitulatif annuel"
        onPress={() => navigation.navigate('AnnualRecap', { year: thisYear })}
        style={styles.row}
      >
        <View style={styles.icon}>
          <Icon name="target" size={22} />
        </View>
        <View style={styles.words}>
          <View style={styles.row}>
            <Text
              style={[texts.strong, layout.fill]}
            >{`Objectif ${target ? year : thisYear}`}</Text>
            {target ? <Text style={texts.accent}>{`${read} / ${target}`}</Text> : null}
          </View>
          {isLoading ? (
            <SkeletonBlock height={30} />
          ) : goal && target ? (
            <Progress goal={goal} />
          ) : isUnknown ? null : (
            <Text style={texts.small}>
              {frenchSpacing(
                'Aucun objectif défini. Touchez « Ajuster » ci-dessous pour en fixer un.',
              )}
            </Text>
          )}
        </View>
        <Icon name="chevron-right" size={18} color={Colors.textMuted} />
      </Touch>
      {!goal && failure !== null && <LoadFailure record={record} />}
      <GoalEditor
        goal={isOfThisYear ? goal : undefined}
        isUnknown={isUnknown || !isOfThisYear}
        isLoading={isLoading}
        onSaved={(saved) => change(() => saved)}
      />
    </Card>
  );
}

function Progress({ goal }: { goal: ReadingGoal }) {
  const { progress_pct: pct = 0, on_track: isOnTrack, projected_total: projected = 0 } = goal;
  const started = pct >= 50 ? Colors.gold : Colors.warning;
  const pace = isOnTrack ? 'Dans les bons délais' : 'En retard';
  return (
    <>
      <ProgressBar
        percent={Math.min(pct, 100)}
        height={6}
        color={pct >= 100 ? Colors.success : started}
      />
      <Text style={[texts.small, { color: isOnTrack ? Colors.success : Colors.warning }]}>
        {pct >= 100 ? '🎉 Objectif atteint, bravo !' : `${pace} — projection ${projected} livres`}
      </Text>
    </>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { padding: 10, borderRadius: Radius.md, backgroundColor: Colors.goldBg },
  words: { flex: 1, gap: Spacing.xs },
}));
