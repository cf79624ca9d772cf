import { useState } from 'react';
import { Text, View } from 'react-native';

import type { BookCopy } from '../../../api/books';
import type { CopySummary } from '../../../api/copies';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { IconLine } from '../../../components/texts/IconLine';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ShortText } from '../../../components/texts/ShortText';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { conditionText } from '../../../utils/conditionText';
import { counted } from '../../../utils/counted';
import { numericDate } from '../../../utils/dates';
import { BookCopyManager } from '../BookCopyManager/BookCopyManager';
import { copyPlace, isFree } from '../shared/copyPlace';
import { QueueList } from '../shared/QueueList';

interface Props {
  bookUuid: string;
  copies: BookCopy[];
  summary?: CopySummary;
  /** The page was opened from this copy's place on the map. */
  targetCopyUuid?: string;
  mayManage: boolean;
}

export function CopiesSection({ bookUuid, copies, summary, targetCopyUuid, mayManage }: Props) {
  const [managed, setManaged] = useState<BookCopy | null>(null);
  const [isManaging, setManaging] = useState(false);
  if (copies.length === 0 && !summary) return null;

  const free = copies.length > 0 ? copies.filter(isFree).length : (summary?.available ?? 0);
  const total = copies.length || (summary?.total ?? 0);
  const manage = (copy: BookCopy) => {
    setManaged(copy);
    setManaging(true);
  };
  return (
    <View style={layout.stack}>
      <SectionTitle look="capitals">{`Exemplaires (${free} dispo / ${total})`}</SectionTitle>
      {copies.length === 0 && <Text style={texts.muted}>Aucun exemplaire enregistré.</Text>}
      {copies.map((copy) => (
        <CopyOfTitle
          key={copy.uuid}
          copy={copy}
          isTarget={copy.uuid === targetCopyUuid}
          onManage={mayManage ? () => manage(copy) : undefined}
        />
      ))}
      <BookCopyManager
        visible={isManaging}
        bookUuid={bookUuid}
        copy={managed}
        onClose={() => setManaging(false)}
      />
    </View>
  );
}

function stateOf(copy: BookCopy): { icon: IconName; text: string; color: string } {
  if (copy.withdrawal_status) {
    return { icon: 'x-circle', text: `Retiré (${copy.withdrawal_status})`, color: Colors.danger };
  }
  if (copy.is_available) {
    const text = conditionText(copy.condition_state) || 'Disponible';
    return { icon: 'check-circle', text, color: Colors.success };
  }
  const borrower = copy.active_borrower_name;
  const text = borrower ? `Emprunté par ${borrower}` : 'Emprunté';
  return { icon: 'clock', text, color: Colors.warning };
}

interface CopyProps {
  copy: BookCopy;
  isTarget: boolean;
  onManage?: () => void;
}

function CopyOfTitle({ copy, isTarget, onManage }: CopyProps) {
  const state = stateOf(copy);
  const dueDate = copy.active_borrow_id ? numericDate(copy.due_date) : '';
  const loans = Number(copy.borrow_history_count) || 0;
  const lastReturn = numericDate(copy.last_returned_at);
  return (
    <Card
      onPress={onManage}
      accessibilityLabel={`Administrer l'exemplaire ${conditionText(copy.condition_state)}`.trim()}
      style={[styles.card, isTarget && styles.target]}
    >
      {isTarget && (
        <View style={styles.pill}>
          <Icon name="map-pin" size={12} color={Colors.textInverse} />
          <Text style={styles.pillText}>Vu sur la carte</Text>
        </View>
      )}
      <View style={layout.row}>
        <Icon name={state.icon} size={16} color={state.color} />
        <Text style={[texts.medium, layout.fill, { color: state.color }]}>{state.text}</Text>
        {onManage && <Icon name="chevron-right" size={18} color={Colors.gold} />}
      </View>
      <IconLine icon="map-pin" text={copyPlace(copy)} color={Colors.text} />
      {copy.distance_display ? (
        <IconLine
          icon="navigation"
          text={`à ${copy.distance_display} de vous`}
          color={Colors.gold}
          lines={1}
        />
      ) : null}
      {dueDate ? (
        <IconLine icon="calendar" text={`Retour attendu : ${dueDate}`} color={Colors.warning} />
      ) : null}
      {copy.condition_notes ? (
        <View style={styles.notes}>
          <Text style={texts.fine}>Notes :</Text>
          <ShortText lines={2} style={[texts.small, styles.text]}>
            {copy.condition_notes}
          </ShortText>
        </View>
      ) : null}
      {loans > 0 && (
        <Text style={[texts.fine, texts.italic]}>
          {`${counted(loans, 'emprunt')}${lastReturn && ` · dernier retour ${lastReturn}`}`}
        </Text>
      )}
      <QueueList members={copy.queue_members} />
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 6, padding: 12 },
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
  notes: { gap: 2, padding: Spacing.sm, borderRadius: 6, backgroundColor: Colors.bgInput },
  text: { color: Colors.text },
}));
