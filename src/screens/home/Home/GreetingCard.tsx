import { Text, View } from 'react-native';

import { isAdmin, type User } from '../../../api/auth';
import { QuotaBar } from '../../../components/figures/QuotaBar';
import { Icon } from '../../../components/icons/Icon';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Notice } from '../../../components/notices/Notice';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useNow } from '../../../hooks/useTimed';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { useFeatureFlags } from '../../../session/FeatureFlagsProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { composeGreeting, type Greeting, type GreetingInput } from '../greeting/composeGreeting';

function quotaLine(count: number, limit: number): string {
  if (count === 0) return 'Votre étagère vous attend';
  if (count >= limit) return 'Étagère bien garnie — pensez à rendre';
  const left = limit - count;
  return `Encore ${left} place${left > 1 ? 's' : ''} pour de nouvelles aventures`;
}

const GREETING_HEIGHT = 100;

interface Props {
  user: User | null;
  facts: GreetingInput | null;
}

export function GreetingCard({ user, facts }: Props) {
  const now = useNow();
  const { isEnabled } = useFeatureFlags();
  const firstName = user?.name?.split(' ')[0] || 'lecteur';
  const count = user?.active_borrows ?? 0;
  const limit = user?.borrow_limit ?? 3;
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        {facts ? (
          <Words {...composeGreeting(facts, new Date(now))} firstName={firstName} />
        ) : (
          <View style={layout.lines}>
            <SkeletonBlock height={GREETING_HEIGHT} />
          </View>
        )}
        {isAdmin(user) && <StatusBadge icon="shield" label="Admin" variant="gold" />}
      </View>
      <View style={styles.rule} />
      <QuotaBar count={count} limit={limit} />
      {isEnabled('borrows_paused') ? (
        <Notice
          tone="danger"
          icon="alert-triangle"
          text="Les emprunts sont temporairement suspendus. Revenez bientôt !"
        />
      ) : (
        <View style={styles.line}>
          {count >= limit && <Icon name="book" size={14} color={Colors.textMuted} />}
          <Text style={[texts.small, layout.shrink]}>{quotaLine(count, limit)}</Text>
        </View>
      )}
    </View>
  );
}

const Words = ({
  kicker,
  headline,
  emoji,
  subline,
  firstName,
}: Greeting & { firstName: string }) => (
  <View
    {...a11yHdr(2)}
    accessibilityLabel={`${kicker} ${firstName}. ${subline}`}
    style={layout.lines}
  >
    <Text {...a11yHidden} style={texts.small}>
      {kicker}
    </Text>
    <Text maxFontSizeMultiplier={1.4} style={texts.title}>
      {frenchSpacing(headline(firstName))} {emoji}
    </Text>
    {subline ? <Text style={texts.muted}>{subline}</Text> : null}
  </View>
);

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.sm,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: Spacing.sm },
  rule: { height: 1, backgroundColor: Colors.borderFaint },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
}));
