import type { Borrow } from '../../../api/borrows';
import { Notice } from '../../../components/notices/Notice';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { formatDate } from '../../../utils/dates';

interface Props {
  loan: Borrow;
  days: number;
  isWaitedFor: boolean;
}

const URGENT = 3;

function urgencyText(days: number): string {
  if (days === 0) return "À rendre aujourd'hui !";
  return days < 0 ? `En retard de ${-days}j` : `Plus que ${days}j avant l'échéance`;
}

/** What is out of the ordinary with a loan, above its title. */
export function LoanNotices({ loan, days, isWaitedFor }: Props) {
  const { t } = useLanguage();
  const { status, relay_deadline, original_lender_name } = loan;
  const isUrgent = (status === 'active' || status === 'overdue') && days <= URGENT;
  const advice = days === 0 ? 'Passez-le au suivant ou rendez-le.' : 'Pensez à le passer au suivant.';
  const lender = original_lender_name ? ` (prêteur : ${original_lender_name})` : '';
  const dayAndMonth = { weekday: undefined, year: undefined };
  return (
    <>
      {isUrgent && (
        <Notice
          tone="red"
          icon="alert-triangle"
          title={urgencyText(days)}
          text={isWaitedFor ? advice : null}
        />
      )}
      {status === 'relay_pending' && (
        <Notice
          tone="warning"
          icon="clock"
          title={`${t('borrows.grace_period')} ${formatDate(relay_deadline, dayAndMonth)}`}
        />
      )}
      {loan.is_retroactive === 1 && (
        <Notice tone="info" icon="info" title={t('borrows.retroactive_loan') + lender} />
      )}
      {!!loan.pickup_depot_id && status !== 'relay_pending' && (
        <Notice tone="green" icon="map-pin" title={t('borrows.relay_pickup')} />
      )}
    </>
  );
}
