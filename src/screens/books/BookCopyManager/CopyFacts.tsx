import { Text, View } from 'react-native';

import type { BookCopy } from '../../../api/books';
import { Icon } from '../../../components/icons/Icon';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { conditionText } from '../../../utils/conditionText';
import { counted } from '../../../utils/counted';
import { formatDate } from '../../../utils/dates';
import { copyPlace } from '../shared/copyPlace';
import { QueueList } from '../shared/QueueList';
import { LOCATIONS } from './CopyPlaceFields';

const longDate = (moment?: string | null) => formatDate(moment, { weekday: undefined });

function placeOf(copy: BookCopy): string {
  const type = copy.current_location_type || 'unknown';
  const name = { member: copy.holder_name, depot: copy.depot_name, unknown: null }[type];
  if (name) return copyPlace(copy);
  return LOCATIONS.find((location) => location.type === type)?.label ?? type;
}

function stateOf({ withdrawal_status: status, is_available: isAvailable }: BookCopy) {
  if (status) return { text: `Retiré (${status})`, color: Colors.danger };
  return isAvailable
    ? { text: 'Disponible', color: Colors.success }
    : { text: 'Emprunté', color: Colors.warning };
}

function loanOf({ active_borrower_name: borrower, due_date: due }: BookCopy): string {
  const date = longDate(due);
  return `Emprunté par ${borrower || 'un membre'}${date && ` — retour le ${date}`}`;
}

function historyOf({ borrow_history_count: loans, last_returned_at: returned }: BookCopy): string {
  const count = Number(loans) || 0;
  const date = longDate(returned);
  return count > 0 ? `${counted(count, 'emprunt')}${date && ` (dernier retour : ${date})`}` : '';
}

export function CopyFacts({ copy }: { copy: BookCopy }) {
  const state = stateOf(copy);
  const history = historyOf(copy);
  return (
    <View style={styles.facts}>
      <View style={layout.row}>
        <Icon
          name={copy.is_available ? 'check-circle' : 'x-circle'}
          size={18}
          color={state.color}
        />
        <Text style={[texts.strong, layout.fill, { color: state.color }]}>{state.text}</Text>
      </View>
      <Text
        style={[texts.muted, styles.text]}
      >{`État : ${conditionText(copy.condition_state) || 'non précisé'}`}</Text>
      <Text style={[texts.muted, styles.text]}>{placeOf(copy)}</Text>
      {copy.active_borrow_id ? (
        <Text style={[texts.medium, styles.loan]}>{loanOf(copy)}</Text>
      ) : null}
      <QueueList members={copy.queue_members} />
      {copy.condition_notes ? (
        <View style={styles.notes}>
          <Text style={texts.small}>Notes :</Text>
          <Text style={[texts.muted, styles.text]}>{copy.condition_notes}</Text>
        </View>
      ) : null}
      {history ? <Text style={texts.small}>{history}</Text> : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  facts: {
    gap: Spacing.sm,
    paddingBottom: Spacing.md,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  text: { color: Colors.text },
  loan: { color: Colors.warning },
  notes: { gap: 2, padding: Spacing.sm + 2, borderRadius: 6, backgroundColor: Colors.bgInput },
}));
