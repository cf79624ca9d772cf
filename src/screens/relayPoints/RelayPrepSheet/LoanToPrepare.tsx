import { Linking, Text, View } from 'react-native';

import type { PrepSheetBorrow } from '../../../api/transfers';
import { IconTouchable } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { Roomy } from '../../../components/texts/Roomy';
import { ShortText } from '../../../components/texts/ShortText';
import { useTimed } from '../../../hooks/useTimed';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { conditionText } from '../../../utils/conditionText';
import { formatDate } from '../../../utils/dates';
import { phoneLink } from '../../../utils/outsideLinks';
import { timeAgo } from '../../../utils/timeAgo';

export function LoanToPrepare({ loan }: { loan: PrepSheetBorrow }) {
  const { title, author, borrower_name: name, borrower_phone: phone } = loan;
  const isAccepted = (loan.borrow_status || 'accepted') === 'accepted';
  const askedAt = (isAccepted && loan.accepted_at) || loan.requested_at;
  const since = useTimed((now) => timeAgo(askedAt, now, 'preparation'));
  return (
    <Card style={styles.card}>
      <View style={styles.texts}>
        <View style={styles.head}>
          <Roomy>
            <ShortText lines={2} style={texts.strong}>
              {title}
            </ShortText>
          </Roomy>
          <StatusBadge
            variant={isAccepted ? 'success' : 'gold'}
            label={isAccepted ? 'Accepté — à remettre' : 'À remettre'}
          />
        </View>
        <Text style={texts.small}>{author}</Text>
        <IconLine
          icon="user"
          text={name + (since && ` · ${isAccepted ? 'accepté' : 'demandé'} ${onOneLine(since)}`)}
        />
        <IconLine icon="users" color={Colors.gold} text={rankText(loan)} />
        <Text
          style={texts.small}
        >{`État : ${conditionText(loan.condition_state) || 'non précisé'}`}</Text>
      </View>
      {phone ? (
        <IconTouchable
          name="phone"
          size={18}
          accessibilityLabel={`Appeler ${name}`}
          onPress={() => void Linking.openURL(phoneLink(phone)).catch(() => undefined)}
          style={styles.call}
        />
      ) : null}
    </Card>
  );
}

const onOneLine = (text: string) => text.replace(/ /g, '\u00a0');

function rankText({
  queue_position: position,
  estimated_available_date: estimated,
}: PrepSheetBorrow) {
  const rank = parseInt(String(position), 10);
  if (!(rank > 1)) return null;
  const date = formatDate(estimated, {
    weekday: undefined,
    year: undefined,
    day: '2-digit',
    month: 'short',
  });
  return `Rang ${rank} dans la file du livre${date && ` · dispo vers le ${date}`}`;
}

const styles = themedStyles(() => ({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.xs },
  call: {
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
}));
