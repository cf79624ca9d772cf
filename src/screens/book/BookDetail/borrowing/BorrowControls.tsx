import { Text } from 'react-native';

import { Notice } from '../../../../components/notices/Notice';
import { PageButton } from '../../../../components/buttons/PageButton';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Typography } from '../../../../theme/tokens';
import { formatDate } from '../../../../utils/dates';
import type { ShownDetail } from '../BookDetail';
import { standing } from './standing';

type Props = Pick<
  ShownDetail,
  | 'book'
  | 'queueInfo'
  | 'atLimit'
  | 'quota'
  | 'borrowLimit'
  | 'submitting'
  | 'openBorrowModal'
  | 'handleReserve'
>;

/** Asking for the title, joining its queue, or why neither is possible. */
export function BorrowControls(props: Props) {
  const { book, queueInfo, atLimit, quota, borrowLimit } = props;
  const { isAvailable, rank } = standing(props);
  if (isAvailable && atLimit) {
    return (
      <>
        <Notice
          tone="red"
          icon="alert-circle"
          title="Limite atteinte"
          text={`Vous avez déjà ${borrowLimit} emprunts actifs. Retournez un livre avant d'en emprunter un nouveau.`}
        />
        <PageButton disabled icon="lock" label={`Limite atteinte (${quota}/${borrowLimit})`} />
      </>
    );
  }
  if (rank) {
    const date = formatDate(queueInfo?.estimatedDate, { weekday: undefined });
    return (
      <>
        <PageButton
          disabled
          look={isAvailable ? 'primary' : 'outline'}
          icon="clock"
          label={`Vous êtes déjà en file (rang ${rank})`}
          accessibilityLabel={`Vous êtes déjà dans la file d'attente pour "${book.title}" à la position ${rank}`}
        />
        <Text style={styles.note}>
          {isAvailable
            ? `Vous avez déjà demandé ce livre. Votre rang dans la file d'attente est ${rank}.`
            : `Vous êtes déjà en file d'attente (rang ${rank}).${date && ` Date estimée : ${date}.`}`}
        </Text>
      </>
    );
  }
  if (isAvailable) {
    return (
      <PageButton
        needsNetwork
        icon="book-open"
        label="Demander l'emprunt"
        accessibilityLabel={`Demander l'emprunt de "${book.title}"`}
        onPress={props.openBorrowModal}
      />
    );
  }
  return (
    <>
      <PageButton
        needsNetwork
        look="outline"
        icon="users"
        label={`Rejoindre la file d'attente (${book.queue_count || 0})`}
        accessibilityLabel={`Rejoindre la file d'attente pour "${book.title}"`}
        loading={props.submitting}
        onPress={props.handleReserve}
      />
      {atLimit && (
        <Text style={styles.note}>
          Vous pourrez rejoindre la file, mais devrez retourner un livre avant de confirmer.
        </Text>
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  note: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
  },
}));
