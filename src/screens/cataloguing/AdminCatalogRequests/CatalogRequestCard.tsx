import { Platform, Text, View } from 'react-native';

import type { CatalogRequest, DeclaredLoanData } from '../../../api/catalogRequests';
import { parseJson } from '../../../api/client/parseJson';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { conditionText } from '../../../utils/conditionText';

interface Props {
  request: CatalogRequest;
  isBusy: boolean;
  onApprove: () => void;
  onReject: () => void;
}

export function CatalogRequestCard({ request, isBusy, onApprove, onReject }: Props) {
  const { source, title, isbn, author, publisher, description, notes } = request;
  const date = request.publishedDate || request.published_year || '?';
  const loan = loanDataOf(request);
  return (
    <Card style={layout.stack}>
      {source === 'wishlist' && <StatusBadge icon="heart" label="Wishlist" variant="gold" />}
      {source && source !== 'wishlist' ? (
        <StatusBadge icon="book" label="Demande de catalogage" variant="info" />
      ) : null}
      <View style={styles.head}>
        <ShortText lines={2} style={[texts.strong, styles.title]}>
          {title}
        </ShortText>
        {isbn ? <Text style={[texts.fine, styles.isbn]}>{`ISBN: ${isbn}`}</Text> : null}
      </View>
      <Text style={texts.small}>{`par ${author || '—'}`}</Text>
      {publisher ? <Text style={texts.small}>{`Éditeur : ${publisher} · ${date}`}</Text> : null}
      {description ? (
        <Text numberOfLines={3} style={[texts.small, texts.italic]}>
          {description}
        </Text>
      ) : null}
      <Requester request={request} />
      {loan && <DeclaredLoan loan={loan} />}
      {notes && !description ? <Text style={[texts.small, texts.italic]}>{notes}</Text> : null}
      <View style={styles.buttons}>
        <Button
          size="card"
          look="green"
          icon="check"
          label="Approuver"
          accessibilityLabel={`Approuver la demande « ${title} »`}
          loading={isBusy}
          onPress={onApprove}
          style={layout.fill}
        />
        <Button
          size="card"
          look="dangerOutline"
          icon="x"
          label="Rejeter"
          accessibilityLabel={`Rejeter la demande « ${title} »`}
          disabled={isBusy}
          onPress={onReject}
          style={[layout.fill, styles.reject]}
        />
      </View>
    </Card>
  );
}

function Requester({ request }: { request: CatalogRequest }) {
  const email = request.userEmail || request.requester_email;
  return (
    <View>
      <Text style={texts.small}>
        Demandeur :{' '}
        <Text style={styles.name}>{request.userName || request.requester_name || '—'}</Text>
      </Text>
      {email ? (
        <ShortText lines={1} style={texts.small}>
          {email}
        </ShortText>
      ) : null}
    </View>
  );
}

/** The service gives a declared loan as an object or as JSON. Most requests have none. */
function loanDataOf({ retroactive_loan_data: sent }: CatalogRequest): DeclaredLoanData | null {
  const data: unknown = typeof sent === 'string' ? parseJson(sent) : sent;
  return data && typeof data === 'object' && Object.keys(data).length > 0 ? data : null;
}

const DESTINATIONS = new Map<unknown, string>([
  ['member', 'Membre spécifique'],
  ['depot', 'Dépôt relais'],
]);

function DeclaredLoan({ loan }: { loan: DeclaredLoanData }) {
  const { original_lender_contact: contact, expected_return_date: date } = loan;
  const destination = DESTINATIONS.get(loan.return_destination_type) ?? 'Inconnue (réclamable)';
  const lines = [
    `• Prêteur : ${loan.original_lender_name ?? ''}`,
    contact && `• Contact : ${contact}`,
    date && `• Date retour : ${date}`,
    `• Destination : ${destination}`,
    `• État : ${conditionText(loan.condition_state)}`,
  ];
  return (
    <View style={styles.loan}>
      <View style={styles.loanHead}>
        <Icon name="alert-triangle" size={14} color={Colors.info} />
        <Text style={[texts.small, texts.bold, styles.loanTitle]}>Engagement de retour</Text>
      </View>
      {lines.map((line) =>
        line ? (
          <Text key={line} style={[texts.small, styles.loanLine]}>
            {line}
          </Text>
        ) : null,
      )}
    </View>
  );
}

export const RequestPlaceholder = () => (
  <Card style={layout.stack}>
    <SkeletonBlock width={90} height={22} borderRadius={11} />
    <SkeletonBlock width="75%" height={16} />
    <SkeletonBlock width="45%" height={13} />
    <SkeletonBlock width="60%" height={13} />
    <View style={styles.buttons}>
      <SkeletonBlock height={44} borderRadius={Radius.md} style={layout.fill} />
      <SkeletonBlock height={44} borderRadius={Radius.md} style={layout.fill} />
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: Spacing.sm },
  title: { flex: 1, minWidth: 150 },
  isbn: { fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }), fontSize: 11 },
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
  loanTitle: { color: Colors.blue },
  loanLine: { color: Colors.text },
  buttons: { flexDirection: 'row', gap: Spacing.sm, marginTop: Spacing.xs },
  reject: { backgroundColor: Colors.redBg },
}));
