import type { BorrowStatus } from '../../../api/borrows';
import { GoldNote } from '../../../components/notices/GoldNote';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { formatDate } from '../../../utils/dates';

interface Props {
  status?: BorrowStatus | null;
  /** By when the book must be at a relay point. */
  deadline?: string | null;
}

/** What the member should know of a loan that is already on its way back. */
export function LoanBanner({ status, deadline }: Props) {
  const { t } = useLanguage();
  if (status === 'return_pending') {
    return (
      <InfoBanner
        variant="warning"
        icon="clock"
        message={t('borrows.return_sheet_pending_banner')}
      />
    );
  }
  if (status !== 'relay_pending') return null;
  // By the phone's own clock, like the opening hours below.
  const day = formatDate(deadline, { weekday: undefined, year: undefined, timeZone: undefined });
  return (
    <GoldNote
      icon="calendar"
      text={
        day
          ? `Délai de grâce : déposez le livre au relais avant le ${day}. Choisissez un relais ci-dessous puis présentez le QR.`
          : 'Délai de grâce en cours : choisissez un relais ci-dessous puis présentez le QR de retour.'
      }
      style={styles.note}
    />
  );
}

const styles = themedStyles(() => ({
  note: { marginHorizontal: 0, marginVertical: 0 },
}));
