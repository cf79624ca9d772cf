import { Text, View } from 'react-native';

import type { SalonPoll } from '../../../../api/salonPanels';
import { Button } from '../../../../components/buttons/Button';
import { Touch } from '../../../../components/buttons/Touch';
import { Icon } from '../../../../components/icons/Icon';
import { Card } from '../../../../components/lists/Card';
import { ShortText } from '../../../../components/texts/ShortText';
import { MIN_TAP_SIZE } from '../../../../platform/a11y';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../../theme/tokens';
import { counted } from '../../../../utils/counted';
import { CapitalsBadge } from './CapitalsBadge';
import { pollFigures } from './pollVotes';

interface Props {
  poll: SalonPoll;
  isClosing: boolean;
  onPress: (option: number) => void;
  onWithdraw: () => void;
  onClose?: () => unknown;
}

/** The result shows after the member's own vote, so that it does not influence the choice. */
export function PollCard({ poll, isClosing, onPress, onWithdraw, onClose }: Props) {
  const { question, isMultiple, isClosed } = poll;
  const { total, options } = pollFigures(poll);
  const hasVoted = options.some(({ isOwn }) => isOwn);
  return (
    <Card style={styles.card}>
      <View style={styles.heading}>
        <View style={styles.circle}>
          <Icon name="bar-chart" size={18} />
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={3} style={texts.strong}>
            {question}
          </Text>
          <View style={styles.facts}>
            <Text style={texts.fine}>{isMultiple ? 'Choix multiple' : 'Choix unique'}</Text>
            <Text style={texts.fine}>·</Text>
            <Text style={texts.fine}>{counted(total, 'vote')}</Text>
            {isClosed && (
              <>
                <Text style={texts.fine}>·</Text>
                <CapitalsBadge tone="danger" label="Fermé" />
              </>
            )}
          </View>
        </View>
      </View>
      {options.map((option) => (
        <Option
          key={option.index}
          {...option}
          isClosed={isClosed}
          hasResult={isClosed || hasVoted || isMultiple}
          onPress={() => onPress(option.index)}
        />
      ))}
      {!isClosed && (hasVoted || onClose) && (
        <View style={styles.buttons}>
          {hasVoted && (
            <Button
              look="outline"
              size="card"
              icon="rotate-ccw"
              label="Retirer mon vote"
              onPress={onWithdraw}
            />
          )}
          {onClose && (
            <Button
              look="dangerOutline"
              size="card"
              icon="lock"
              label="Fermer"
              accessibilityLabel="Fermer le sondage"
              loading={isClosing}
              onPress={onClose}
            />
          )}
        </View>
      )}
    </Card>
  );
}

type Figures = ReturnType<typeof pollFigures>['options'][number];

interface OptionProps extends Figures {
  isClosed: boolean;
  hasResult: boolean;
  onPress: () => void;
}

function Option({
  text,
  index,
  count,
  percentage,
  isOwn,
  isClosed,
  hasResult,
  onPress,
}: OptionProps) {
  const label = isClosed
    ? `Option ${index + 1} : ${text} — ${count} vote(s), ${percentage}%`
    : `${isOwn ? 'Retirer mon vote' : 'Voter'} pour ${text}`;
  const hint = hasResult && !isClosed ? `${count} vote(s), ${percentage}%` : undefined;
  const ink = isOwn ? Colors.gold : Colors.textMuted;
  return (
    <Touch
      label={label}
      hint={hint}
      disabled={isClosed}
      onPress={onPress}
      style={[styles.option, isOwn && styles.own]}
    >
      <View style={styles.texts}>
        <ShortText lines={2} style={texts.medium}>
          {text}
        </ShortText>
        {hasResult && (
          <View style={layout.row}>
            <View style={styles.track}>
              <View
                style={[
                  styles.bar,
                  { width: `${Math.min(100, percentage)}%`, backgroundColor: ink },
                ]}
              />
            </View>
            <Text style={[texts.fine, { color: ink }]}>{`${count} · ${percentage}%`}</Text>
          </View>
        )}
      </View>
      {isOwn && (
        <View style={styles.badge}>
          <Icon name="check" size={14} color={Colors.textInverse} />
        </View>
      )}
    </Touch>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, marginBottom: 12 },
  heading: { flexDirection: 'row', gap: 12, marginBottom: Spacing.xs },
  circle: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  texts: { flex: 1, gap: Spacing.xs },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: 12,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  own: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
  track: {
    flex: 1,
    height: 6,
    overflow: 'hidden',
    borderRadius: Radius.full,
    backgroundColor: Colors.borderFaint,
  },
  bar: { height: '100%', borderRadius: Radius.full },
  badge: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm, marginTop: Spacing.xs },
}));
