import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { DailyRiddle } from '../../../api/riddles';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { toneColors } from '../../../theme/tones';

const ATTEMPTS = 6;
const CYCLE = 10;
const places = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

function riddleSummary(riddle: DailyRiddle) {
  const { status, attempts_count: attempts = 0, xp_awarded: xp = 0 } = riddle;
  const day = riddle.day_in_cycle ?? riddle.streak ?? 0;
  if (status === 'won') {
    const inCycle = day > 0 ? `Jour ${day}/10. ` : '';
    const earned = xp > 0 ? `+${xp} XP gagnes. ` : '';
    return {
      headline: `Reussi en ${attempts}/6`,
      subtitle: `${inCycle}${earned}Rejouer demain`,
      button: 'Voir ma reponse',
      icon: 'check-circle',
      tone: 'green' as const,
    };
  }
  if (status === 'lost') {
    return {
      headline: `Perdu — la reponse etait : ${riddle.book?.title ?? '?'}`,
      subtitle: `${xp > 0 ? `+${xp} XP de participation. ` : ''}Rejouer demain`,
      button: 'Voir la reponse',
      icon: 'book-open',
      tone: 'red' as const,
    };
  }
  if (attempts === 0) {
    return {
      headline: 'Nouveau defi du jour',
      subtitle:
        day > 1 ? `Jour ${day} du cycle — rejoignez le defi` : 'Trouvez le livre mystere du jour',
      button: 'Jouer',
      icon: 'play',
      tone: 'info' as const,
    };
  }
  return {
    headline: `${attempts}/6 essais utilises`,
    subtitle: day > 1 ? `Jour ${day} du cycle` : 'Un nouvel indice vous attend',
    button: 'Reprendre',
    icon: 'chevron-right',
    tone: 'info' as const,
  };
}

export function RiddleCard({ riddle }: { riddle?: DailyRiddle }) {
  const navigation = useNavigation();
  if (!riddle) return null;
  const { headline, subtitle, button, icon, tone } = riddleSummary(riddle);
  const ink = Colors[tone];
  const {
    attempts_count: attempts = 0,
    total_players: players = 0,
    cycle_history: history,
  } = riddle;
  const day = riddle.day_in_cycle ?? riddle.streak ?? 0;
  const dayColor = (each: number) => {
    const status = history?.find((past) => past.day_in_cycle === each)?.status;
    if (status === 'won') return Colors.green;
    if (status === 'lost') return Colors.red;
    return each === day ? ink : Colors.bgInput;
  };
  return (
    <Card style={[styles.card, { borderColor: toneColors(tone).frame }]}>
      <View style={layout.row}>
        <Icon name="book" size={18} color={ink} />
        <Text {...a11yHdr(2)} style={[texts.heading, layout.fill, { color: ink }]}>
          BOOK ZORANI&apos;
        </Text>
        {players > 0 && <StatusBadge icon="users" label={`${players} en jeu`} variant={tone} />}
      </View>
      <ShortText lines={2} style={texts.strong}>
        {headline}
      </ShortText>
      <ShortText lines={2} style={texts.muted}>
        {subtitle}
      </ShortText>
      <Text style={[texts.fine, { color: ink }]}>Jour {Math.max(day, 1)}/10</Text>
      <View {...a11yHidden} style={styles.segments}>
        {places(CYCLE).map((each) => (
          <View
            key={each}
            style={[
              styles.segment,
              { backgroundColor: dayColor(each) },
              each === CYCLE && day >= CYCLE && styles.last,
            ]}
          />
        ))}
      </View>
      {attempts > 0 && (
        <View {...a11yHidden} style={styles.segments}>
          {places(ATTEMPTS).map((each) => (
            <View
              key={each}
              style={[styles.segment, { backgroundColor: each <= attempts ? ink : Colors.bgInput }]}
            />
          ))}
        </View>
      )}
      <Button
        look={tone === 'info' ? 'blue' : tone === 'green' ? 'green' : 'danger'}
        icon={icon}
        label={button}
        accessibilityLabel={`Ouvrir le defi BOOK ZORANI — ${button}`}
        onPress={() => navigation.navigate('RiddleGame')}
      />
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, marginBottom: 0 },
  segments: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  segment: { flex: 1, height: 5, borderRadius: 3 },
  last: { height: 7 },
}));
