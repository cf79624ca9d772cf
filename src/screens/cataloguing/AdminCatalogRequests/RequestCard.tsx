/*
 * Shows one catalogue request as a card, from its source badge down to the decision buttons. Most
 * optional parts are left out when their value is empty, while the author and the requester's name
 * fall back to a dash. The requester and the declared loan have small components of their own that
 * take the whole request, and the loan's wording comes from loanData. The card keeps no state.
 */
import { Platform, Text, View } from 'react-native';

import type { CatalogRequest } from '../../../api/catalogRequests';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { DecisionButtons } from './DecisionButtons';
import { loanDataOf, loanLines } from './loanData';

interface Props {
  request: CatalogRequest;
  isBusy: boolean;
  onApprove: () => void;
  onReject: () => void;
}

/**
 * The rest holds isBusy, onApprove and onReject, just what DecisionButtons needs beside the title.
 * A prop added to the card would be passed on too, unless it is taken out here.
 */
export function RequestCard({ request, ...decision }: Props) {
  const { source, title, isbn, author, publisher, description, notes } = request;
  // Either field may carry the date, and the first that is not empty wins. With only
  // published_year set to 1862 the publisher line ends in "· 1862", with neither in "· ?". Without
  // a publisher the date is not shown at all.
  const date = request.publishedDate || request.published_year || '?';
  return (
    <Card style={styles.card}>
      {source ? <SourceBadge source={source} /> : null}
      <View style={styles.head}>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {isbn ? <Text style={styles.isbn}>{`ISBN: ${isbn}`}</Text> : null}
      </View>
      <Text style={styles.text}>{`par ${author || '—'}`}</Text>
      {publisher ? <Text style={styles.text}>{`Éditeur : ${publisher} · ${date}`}</Text> : null}
      {description ? (
        <Text numberOfLines={3} style={[styles.text, styles.italic]}>
          {description}
        </Text>
      ) : null}
      <Requester request={request} />
      <LoanBlock request={request} />
      {notes && !description ? <Text style={[styles.text, styles.italic]}>{notes}</Text> : null}
      <DecisionButtons title={title} {...decision} />
    </Card>
  );
}

/**
 * Any source but "wishlist" gets the cataloguing badge; an empty one does not get this far, as the
 * card checks it first.
 */
const SourceBadge = ({ source }: { source: string }) =>
  source === 'wishlist' ? (
    <StatusBadge icon="heart" label="Wishlist" variant="gold" />
  ) : (
    <StatusBadge icon="book" label="Demande de catalogage" variant="info" />
  );

function Requester({ request }: { request: CatalogRequest }) {
  // The || also skips an empty string, which ?? would accept, so the second field still gets its
  // turn.
  const email = request.userEmail || request.requester_email;
  return (
    <View>
      <Text style={styles.text}>
        Demandeur :{' '}
        <Text style={styles.name}>{request.userName || request.requester_name || '—'}</Text>
      </Text>
      {email ? (
        <Text numberOfLines={1} style={styles.text}>
          {email}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * Each line serves as its own React key, which works because loanLines starts every line with a
 * different label.
 */
function LoanBlock({ request }: { request: CatalogRequest }) {
  const loan = loanDataOf(request);
  if (!loan) return null;
  return (
    <View style={styles.loan}>
      <View style={styles.loanHead}>
        <Icon name="alert-triangle" size={14} color={Colors.info} />
        <Text style={styles.loanTitle}>Engagement de retour</Text>
      </View>
      {loanLines(loan).map((line) => (
        <Text key={line} style={styles.loanLine}>
          {line}
        </Text>
      ))}
    </View>
  );
}

/**
 * The title's minWidth and the head's flexWrap work together: on a narrow card the ISBN drops to
 * the next row instead of squeezing the title below 150.
 */
const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, marginBottom: 0 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: Spacing.sm },
  title: {
    flex: 1,
    minWidth: 150,
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: 16,
    lineHeight: 22,
  },
  isbn: {
    color: Colors.textMuted,
    fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
    fontSize: 11,
    lineHeight: 16,
  },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  italic: { fontStyle: 'italic' },
  name: { color: Colors.text, fontFamily: Typography.sansMedium },
  loan: {
    gap: 2,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.infoBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.infoBg,
  },
  loanHead: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  loanTitle: { color: Colors.blue, fontFamily: Typography.sansBold, fontSize: 13, lineHeight: 19 },
  loanLine: { color: Colors.text, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
}));
