import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { Notice } from '../../../components/notices/Notice';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { useNow } from '../../../hooks/useTimed';
import { tint } from '../../../theme/palettes';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import type { Tone } from '../../../theme/tones';
import { counted } from '../../../utils/counted';
import { formatDate, shortMoment, type Moment } from '../../../utils/dates';
import { batchType } from './batchTypes';
import { BatchActions, UnitActions } from './TransferActions';
import type { Batch, Transfer, Unit } from './useRelayTransfer';

const PENDING: [string, Tone] = ['En attente', 'warning'];
const STATUSES = new Map<string, [label: string, tone: Tone]>([
  ['accepted', ['Accepté', 'green']],
  ['completed', ['Terminé', 'green']],
  ['rejected', ['Refusé', 'red']],
  ['expired', ['Expiré', 'neutral']],
  ['cancelled', ['Annulé', 'neutral']],
]);

interface Props {
  transfer: Transfer;
  depotId: number;
  isBusy: boolean;
  onAccept: (unit: Unit) => void;
  onRefuse: (unit: Unit) => void;
  onCancel: (batch: Batch) => void;
}

export function TransferCard({ transfer, depotId, isBusy, onAccept, onRefuse, onCancel }: Props) {
  const now = useNow();
  const isIncoming = transfer.to_depot_id === depotId;
  const { isBatch, initiator_note: note } = transfer;
  const isPending = transfer.status === 'pending';
  const isLate = isBatch && isPending && Date.parse(transfer.expires_at) < now;
  const isWaiting = isPending && (isBatch ? !isLate : isIncoming);
  return (
    <Card style={[layout.stack, isWaiting && styles.waiting, isBatch && styles.batch]}>
      <Badges transfer={transfer} isIncoming={isIncoming} />
      {isBatch ? (
        <BatchBooks batch={transfer} />
      ) : (
        <View>
          <Text style={texts.heading}>{transfer.book_title}</Text>
          <Text style={texts.small}>{transfer.author}</Text>
        </View>
      )}
      <Text style={texts.small}>
        {`${transfer.from_depot_name} → `}
        <Text style={texts.accent}>{transfer.to_depot_name}</Text>
      </Text>
      {isBatch && isPending && (
        <Notice
          tone={isLate ? 'red' : 'warning'}
          icon="clock"
          text={
            isLate ? 'Délai expiré' : `À confirmer avant le ${shortMoment(transfer.expires_at)}`
          }
        />
      )}
      <Note text={note} />
      {isBatch && <Note text={transfer.receiver_note} />}
      <Text style={texts.fine}>
        {isBatch && transfer.completed_at
          ? `Terminé le ${longDate(transfer.completed_at)}`
          : `Initié le ${longDate(transfer.created_at)}`}
      </Text>
      {isBatch && !isLate && (
        <BatchActions
          batch={transfer}
          depotId={depotId}
          isBusy={isBusy}
          onCancel={() => onCancel(transfer)}
        />
      )}
      {!isBatch && isWaiting && (
        <UnitActions
          title={transfer.book_title}
          isBusy={isBusy}
          onAccept={() => onAccept(transfer)}
          onRefuse={() => onRefuse(transfer)}
        />
      )}
    </Card>
  );
}

const longDate = (moment: Moment) => formatDate(moment, { weekday: undefined });

function Badges({ transfer, isIncoming }: Pick<Props, 'transfer'> & { isIncoming: boolean }) {
  const [status, tone] = STATUSES.get(transfer.status) ?? PENDING;
  const direction = isIncoming ? '⬇ Entrant' : '⬆ Sortant';
  return (
    <View style={styles.badges}>
      <StatusBadge
        variant={isIncoming ? 'green' : 'gold'}
        label={`${direction} · ${transfer.isBatch ? 'Lot' : 'Unitaire'}`}
      />
      <StatusBadge variant={tone} label={status} />
    </View>
  );
}

const MOST_TITLES = 4;

function BatchBooks({ batch }: { batch: Batch }) {
  const titles = batch.book_titles ?? [];
  const { icon, label, tone } = batchType(batch.transfer_type);
  const others = titles.length - MOST_TITLES;
  return (
    <View style={styles.books}>
      <View style={styles.size}>
        <StatusBadge icon={icon} variant={tone} label={label} />
        <IconLine icon="package" text={counted(batch.item_count, 'livre')} style={layout.fill} />
      </View>
      {titles.slice(0, MOST_TITLES).map((title, place) => (
        <Text key={place} style={texts.medium}>{`· ${title}`}</Text>
      ))}
      {others > 0 && <Text style={texts.small}>{`+ ${others} autre(s)…`}</Text>}
    </View>
  );
}

function Note({ text }: { text?: string | null }) {
  if (!text) return null;
  return (
    <View style={styles.note}>
      <Icon name="message-square" size={14} color={Colors.textMuted} />
      <Text style={[texts.small, styles.noteText]}>{text}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  waiting: { borderColor: Colors.gold, backgroundColor: tint(Colors.gold, 0.03) },
  batch: { borderLeftWidth: 4, borderLeftColor: Colors.gold },
  badges: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    gap: Spacing.xs,
  },
  books: { gap: 2 },
  size: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: Spacing.xs },
  note: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  noteText: { flex: 1, ...texts.italic },
}));
