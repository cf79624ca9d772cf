/*
 * Draws one copy as a card: its state, its place, and then the facts that are known about it. The
 * state is worked out first and gives the top row its icon, text and colour together. The rows
 * below depend on their own fields and leave no gap when these are empty. The card can be pressed
 * when its owner passes a handler, which also brings the chevron.
 */
import { Text, View } from 'react-native';

import { isSet } from '../../../../api/auth';
import type { BookCopy } from '../../../../api/books';
import { Card } from '../../../../components/lists/Card';
import { Icon, type IconName } from '../../../../components/icons/Icon';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';
import { formatDate } from '../../../../utils/dates';
import { QueueList } from '../borrowing/QueueList';
import { copyPlace } from '../data/copyPlace';

interface Props {
  copy: BookCopy;
  /** The page was opened from this copy's place on the map. */
  isTarget: boolean;
  /** For those who look after the copies. */
  onManage?: () => void;
}

const shortDate = (moment?: string | null) =>
  formatDate(moment, { weekday: undefined, day: '2-digit', month: '2-digit' });

/**
 * The order of the cases is the rule: withdrawal outranks availability, and availability outranks
 * a loan. A copy with is_available set and the withdrawal status "damaged" therefore reads "Retiré
 * (damaged)" in the danger colour.
 */
function stateOf(copy: BookCopy): { icon: IconName; text: string; color: string } {
  if (copy.withdrawal_status) {
    return { icon: 'x-circle', text: `Retiré (${copy.withdrawal_status})`, color: Colors.danger };
  }
  // A free copy shows its condition in place of the word "Disponible", which serves when no
  // condition is recorded.
  if (isSet(copy.is_available)) {
    return {
      icon: 'check-circle',
      text: copy.condition_state || 'Disponible',
      color: Colors.success,
    };
  }
  // Whatever is neither withdrawn nor available is shown as borrowed, with or without a borrower's
  // name.
  const borrower = copy.active_borrower_name;
  return {
    icon: 'clock',
    text: borrower ? `Emprunté par ${borrower}` : 'Emprunté',
    color: Colors.warning,
  };
}

/**
 * onManage has two uses: it makes the card pressable and shows the chevron. Without it the card is
 * there to be read.
 */
export function CopyCard({ copy, isTarget, onManage }: Props) {
  const state = stateOf(copy);
  // The due date counts only while a loan is active. Otherwise the empty string hides the row,
  // even if the copy still carries a date.
  const dueDate = copy.active_borrow_id ? shortDate(copy.due_date) : '';
  return (
    <Card
      onPress={onManage}
      accessibilityLabel={`Administrer l'exemplaire ${copy.condition_state ?? ''}`.trim()}
      style={[styles.card, isTarget && styles.target]}
    >
      {isTarget && (
        <View style={styles.pill}>
          <Icon name="map-pin" size={12} color={Colors.textInverse} />
          <Text style={styles.pillText}>Vu sur la carte</Text>
        </View>
      )}
      <View style={styles.row}>
        <Icon name={state.icon} size={16} color={state.color} />
        <Text style={[styles.state, { color: state.color }]}>{state.text}</Text>
        {onManage && <Icon name="chevron-right" size={18} color={Colors.gold} />}
      </View>
      <Fact icon="map-pin" text={copyPlace(copy)} />
      {copy.distance_display ? (
        <Fact
          icon="navigation"
          text={`à ${copy.distance_display} de vous`}
          color={Colors.gold}
          lines={1}
        />
      ) : null}
      {dueDate ? (
        <Fact icon="calendar" text={`Retour attendu : ${dueDate}`} color={Colors.warning} />
      ) : null}
      {copy.condition_notes ? (
        <View style={styles.notes}>
          <Text style={styles.notesLabel}>Notes :</Text>
          <Text numberOfLines={2} style={styles.notesText}>
            {copy.condition_notes}
          </Text>
        </View>
      ) : null}
      <History copy={copy} />
      <QueueList members={copy.queue_members} />
    </Card>
  );
}

/**
 * A colour given here tints both the icon and the text; without one the icon is muted and the text
 * keeps its usual colour. Leaving out lines lets the text wrap freely.
 */
interface FactProps {
  icon: IconName;
  text: string;
  color?: string;
  lines?: number;
}

const Fact = ({ icon, text, color, lines }: FactProps) => (
  <View style={styles.row}>
    <Icon name={icon} size={14} color={color ?? Colors.textMuted} />
    <Text numberOfLines={lines} style={[styles.fact, color ? { color } : null]}>
      {text}
    </Text>
  </View>
);

function History({ copy }: { copy: BookCopy }) {
  // Takes a number or numeric text; a missing or unreadable count becomes 0, and the line is then
  // left out.
  const count = Number(copy.borrow_history_count) || 0;
  if (count === 0) return null;
  // An empty date adds nothing to the sentence: a count of 1 gives "1 emprunt", and a count of 3
  // with a date gives "3 emprunts · dernier retour" followed by that date.
  const lastReturn = shortDate(copy.last_returned_at);
  return (
    <Text style={styles.history}>
      {`${count} emprunt${count > 1 ? 's' : ''}${lastReturn && ` · dernier retour ${lastReturn}`}`}
    </Text>
  );
}

/**
 * State and fact texts take the room left beside their icons, so a long place name wraps inside
 * the card instead of pushing past its edge.
 */
const styles = themedStyles(() => ({
  card: { gap: 6, marginBottom: 0, padding: 12 },
  target: { borderWidth: 1.5, borderColor: Colors.gold },
  pill: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    paddingVertical: 3,
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
  },
  pillText: { color: Colors.textInverse, fontFamily: Typography.sansBold, fontSize: 11 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  state: { flex: 1, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
  fact: { flex: 1, color: Colors.text, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
  notes: { gap: 2, padding: Spacing.sm, borderRadius: 6, backgroundColor: Colors.bgInput },
  notesLabel: { color: Colors.textMuted, fontFamily: Typography.sansMedium, fontSize: 12 },
  notesText: { color: Colors.text, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
  history: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 12,
    fontStyle: 'italic',
  },
}));
