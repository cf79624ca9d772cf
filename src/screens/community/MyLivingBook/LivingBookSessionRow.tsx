import { memo } from 'react';
import { Text, View } from 'react-native';

import type { LivingBookSession } from '../../../api/livingBooks';
import { Button, type ButtonProps } from '../../../components/buttons/Button';
import { Stars } from '../../../components/figures/Stars';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yText } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { formatDateTime } from '../../../utils/dates';
import { meetingOf } from '../shared/livingBookTexts';
import { SessionStatusBadge } from '../shared/SessionStatusBadge';

export type SessionAction = 'confirm' | 'cancel' | 'complete' | 'rate';

interface Props {
  session: LivingBookSession;
  /** "book" when the member is the living book, "reader" when the member has booked it. */
  role: 'book' | 'reader';
  onAction: (session: LivingBookSession, action: SessionAction) => void;
  actionLoading?: SessionAction;
}

/** Memoised by hand: an action on one session does not draw the other rows again. */
export const LivingBookSessionRow = memo(function LivingBookSessionRow(props: Props) {
  const { session, role } = props;
  const { icon, label, where } = meetingOf(session);
  const { notes } = session;
  const other =
    role === 'book'
      ? session.reader_name && `Avec ${session.reader_name}`
      : session.book_owner_name && `Par ${session.book_owner_name}`;
  return (
    <Card style={styles.card}>
      <View>
        <ShortText lines={1} style={texts.strong}>
          {session.book_title || 'Session'}
        </ShortText>
        <View style={layout.row}>
          <ShortText lines={1} style={[texts.small, layout.fill]}>
            {other}
          </ShortText>
          <SessionStatusBadge status={session.status} />
        </View>
      </View>
      <IconLine icon="calendar" text={formatDateTime(session.scheduled_at)} />
      {label && <IconLine icon={icon} text={`${label}${where}`} />}
      {notes ? (
        <ShortText lines={2} style={[texts.small, texts.italic]}>
          {`« ${notes} »`}
        </ShortText>
      ) : null}
      <NextStep {...props} />
    </Card>
  );
});

function NextStep({ session, role, onAction, actionLoading }: Props) {
  const { status, my_rating: rating, qr_token: token } = session;
  const isBook = role === 'book';
  const button = (action: SessionAction, look: ButtonProps) => (
    <Button
      size="card"
      disabled={!!actionLoading}
      loading={actionLoading === action}
      onPress={() => onAction(session, action)}
      {...look}
    />
  );
  if (isBook && status === 'pending') {
    return (
      <View style={styles.steps}>
        {button('confirm', {
          look: 'green',
          icon: 'check',
          label: 'Confirmer',
          accessibilityLabel: 'Confirmer la session',
        })}
        {button('cancel', {
          look: 'dangerOutline',
          icon: 'x',
          label: 'Refuser',
          accessibilityLabel: 'Refuser la session',
        })}
      </View>
    );
  }
  if (isBook && status === 'confirmed') {
    return (
      <View style={styles.steps}>
        {button('complete', {
          icon: 'check-circle',
          label: 'Terminer',
          accessibilityLabel: 'Marquer comme terminée',
        })}
      </View>
    );
  }
  if (status === 'confirmed' && token) {
    return <StatusBadge size="md" variant="gold" icon="scan-line" label={token} />;
  }
  if (status !== 'completed') return null;
  if (rating) {
    return (
      <View {...a11yText(`Noté ${rating} sur 5`)} style={styles.steps}>
        <Stars rating={rating} size={14} />
        <Text style={[texts.small, texts.accent]}>Noté</Text>
      </View>
    );
  }
  return (
    <View style={styles.steps}>
      {button('rate', { icon: 'star', label: 'Noter', accessibilityLabel: 'Noter cette session' })}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, padding: 12 },
  steps: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
}));
