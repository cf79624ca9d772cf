import { Text, View } from 'react-native';

import type { SuiviDecision, SuiviRow } from '../../../api/followUp';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { ShortText } from '../../../components/texts/ShortText';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { formatDate } from '../../../utils/dates';

const ENDED = new Map([
  ['expired', { text: 'suivi.statusExpired', variant: 'warning' }],
  ['cancelled', { text: 'suivi.statusCancelled', variant: 'neutral' }],
  ['rejected', { text: 'suivi.statusRejected', variant: 'danger' }],
] as const);

export const depotOf = ({ copy }: SuiviRow) =>
  (copy?.locationType === 'depot' && copy.depotName) || null;

interface Props {
  row: SuiviRow;
  isOpen: boolean;
  isReminding: boolean;
  isBlocked: boolean;
  onRemind: () => unknown;
  onDecide: (kind: SuiviDecision) => void;
}

export function RequestCard({ row, isOpen, isReminding, isBlocked, onRemind, onDecide }: Props) {
  const { t } = useLanguage();
  const { book, borrower, relayed, reason, lastReminderAt, notes, status, queuePosition } = row;
  const title = book.title || '—';
  const age = row.ageDays === null ? '—' : t('suivi.ageDays', { n: row.ageDays });
  const ended = ENDED.get(status as 'expired');
  const [last] = notes;
  const reminded =
    formatDate(lastReminderAt, {
      weekday: undefined,
      year: undefined,
      day: '2-digit',
      month: '2-digit',
    }) || '—';
  const action = { size: 'card', disabled: isBlocked, style: styles.button } as const;
  return (
    <View role="group" accessibilityLabel={`${title} — ${borrower.name || '—'}, ${age}`}>
      <Card style={[styles.card, relayed && styles.relayed]}>
        <View style={layout.row}>
          <CoverImage
            cover={{ cover_external: book.coverExternal, cover_url: book.coverUrl }}
            accessibilityLabel={`${t('suivi.coverA11y')} ${title}`}
            iconSize={16}
            style={styles.cover}
          />
          <View style={layout.fill}>
            <ShortText lines={1} style={texts.strong}>
              {title}
            </ShortText>
            <ShortText lines={1} style={texts.small}>
              {book.author || '—'}
            </ShortText>
          </View>
          <StatusBadge label={age} />
        </View>
        <View style={layout.row}>
          <Avatar name={borrower.name} size={24} />
          <ShortText lines={1} style={[texts.medium, texts.bold, layout.shrink]}>
            {borrower.name || '—'}
          </ShortText>
          {queuePosition !== null && (
            <StatusBadge
              variant="violet"
              label={t('suivi.queuePos', { n: queuePosition })}
              style={styles.chip}
            />
          )}
        </View>
        <HolderLine row={row} />
        {reason ? (
          <ShortText lines={2} style={[texts.small, texts.italic]}>
            {`${t('suivi.reasonPrefix')} : « ${reason} »`}
          </ShortText>
        ) : relayed ? (
          <Text style={[texts.small, texts.accent]}>{t('borrows.adminFollowBadge')}</Text>
        ) : null}
        {lastReminderAt ? (
          <IconLine icon="bell" text={t('suivi.relancedOn', { date: reminded })} />
        ) : null}
        {last?.note ? (
          <IconLine
            icon="clipboard"
            lines={2}
            text={`${t('suivi.lastNote')} — ${last.note}${last.adminName ? ` (${last.adminName})` : ''}`}
          />
        ) : null}
        {ended && <StatusBadge variant={ended.variant} label={t(ended.text)} />}
        {isOpen && (
          <View style={styles.actions}>
            <Button
              {...action}
              look="outline"
              label={t('suivi.actionRelance')}
              accessibilityLabel={`${t('suivi.actionRelance')} — ${title}`}
              loading={isReminding}
              onPress={onRemind}
            />
            <Button
              {...action}
              label={t('suivi.actionReassign')}
              accessibilityLabel={`${t('suivi.actionReassign')} — ${title}`}
              onPress={() => onDecide('reassign')}
            />
            <Button
              {...action}
              look="outline"
              label={t('suivi.actionClose')}
              accessibilityLabel={`${t('suivi.actionClose')} — ${title}`}
              onPress={() => onDecide('close')}
            />
            <Button
              {...action}
              look="tinted"
              icon="clipboard"
              label={t('suivi.actionNote')}
              accessibilityLabel={`${t('suivi.actionNote')} — ${title}`}
              onPress={() => onDecide('note')}
            />
          </View>
        )}
      </Card>
    </View>
  );
}

function HolderLine({ row }: { row: SuiviRow }) {
  const { t } = useLanguage();
  const { copy, holder } = row;
  const depot = depotOf(row);
  return (
    <View style={[layout.row, styles.wrapped]}>
      <Icon name={depot ? 'map-pin' : 'user'} size={14} color={Colors.textMuted} />
      <ShortText lines={1} style={[texts.small, layout.shrink]}>
        {depot ?? (holder.name || '—')}
      </ShortText>
      {depot ? (
        <StatusBadge variant="gold" label={t('suivi.depotChip')} style={styles.chip} />
      ) : holder.isRelayMember ? (
        <StatusBadge variant="gold" label={t('suivi.relayChip')} style={styles.chip} />
      ) : null}
      {!copy && <StatusBadge label={t('suivi.noCopy')} style={styles.chip} />}
    </View>
  );
}

export const RequestPlaceholder = () => (
  <Card style={styles.card}>
    <View style={layout.row}>
      <SkeletonBlock width={36} height={50} />
      <View style={[layout.fill, styles.lines]}>
        <SkeletonBlock width="70%" height={15} />
        <SkeletonBlock width="45%" height={12} />
      </View>
      <SkeletonBlock width={40} height={22} borderRadius={6} />
    </View>
    <SkeletonBlock width="60%" height={14} />
    <SkeletonBlock width="50%" height={14} />
    <View style={styles.actions}>
      <SkeletonBlock height={44} borderRadius={Radius.md} style={styles.button} />
      <SkeletonBlock height={44} borderRadius={Radius.md} style={styles.button} />
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, padding: 12 },
  relayed: { borderColor: Colors.goldBorder },
  wrapped: { flexWrap: 'wrap' },
  cover: { width: 36, height: 50 },
  lines: { gap: 6 },
  chip: { alignSelf: 'center' },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm, marginTop: Spacing.xs },
  button: { flexGrow: 1, flexBasis: '46%' },
}));
