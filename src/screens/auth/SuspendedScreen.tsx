/*
 * Tells a suspended member why and until when the account is closed, from the user held in the
 * session. The end date decides two things at once: whether the row for it is shown, and which of
 * the two banner texts goes with it. A suspension without an end, or with one already past, asks
 * the member to contact an administrator.
 */
import { Text } from 'react-native';

import { useTimed } from '../../hooks/useTimed';
import { useAuth } from '../../session/AuthProvider';
import { texts } from '../../theme/texts';
import { formatDate } from '../../utils/dates';
import { StatusFact, StatusPage, SupportBanner } from './shared/StatusPage';

export function SuspendedScreen() {
  const { user } = useAuth();
  const { suspension_reason: reason, suspended_until: until } = user ?? {};
  // A date that cannot be parsed gives NaN, and NaN < now is false, so it does not count as
  // passed.
  const isPassed = useTimed((now) => !!until && Date.parse(until) < now);
  const endDate = isPassed ? '' : formatDate(until, { weekday: undefined, day: '2-digit' });
  return (
    <StatusPage
      icon="alert-triangle"
      tone="danger"
      title="Compte suspendu"
      summary="ACCÈS TEMPORAIREMENT SUSPENDU"
    >
      {reason ? <StatusFact label="Motif de la suspension">{reason}</StatusFact> : null}
      {endDate ? (
        <StatusFact label="Fin de suspension">
          <Text style={texts.accent}>{endDate}</Text>
        </StatusFact>
      ) : null}
      <SupportBanner
        icon="info"
        tone="danger"
        text={
          endDate
            ? 'Votre accès sera automatiquement rétabli à la date indiquée. Pour toute question, contactez un administrateur.'
            : 'Contactez un administrateur pour réactiver votre compte.'
        }
        accessibilityLabel="Contacter un administrateur via WhatsApp"
        hasArrow
        otherContact="via votre application de messagerie habituelle"
      />
    </StatusPage>
  );
}
