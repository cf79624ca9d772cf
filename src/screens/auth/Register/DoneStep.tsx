import { Text, View } from 'react-native';

import { Card } from '../../../components/lists/Card';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { ApprovalTimeline } from './ApprovalTimeline';
import { RelanceButton } from './RelanceButton';

interface Props {
  userId?: number;
  registeredAt?: number;
  onSignIn: () => void;
}

/** The account exists; an administrator has yet to approve it. */
export function DoneStep({ userId, registeredAt, onSignIn }: Props) {
  return (
    <>
      <View style={styles.head}>
        <Text style={styles.title} {...a11yHdr()}>
          Inscription reçue !
        </Text>
        <Text style={styles.subtitle}>En attente de validation</Text>
      </View>
      <Card style={styles.card}>
        <InfoBanner
          icon="check-circle"
          message={
            <>
              {'Votre numéro de téléphone a bien été vérifié.\n\n'}
              {'Notre équipe examine votre demande. Vous recevrez une réponse par email sous '}
              <Text style={styles.strong}>24 à 48 heures</Text>.
            </>
          }
        />
        <ApprovalTimeline />
        <RelanceButton userId={userId} registeredAt={registeredAt} />
        <InfoBanner
          variant="warning"
          message="En attendant, pensez à renseigner votre profil Facebook dans vos paramètres une fois connecté — cela aide l'admin à vous identifier dans le groupe."
        />
        <OutlineButton label="Se connecter" onPress={onSignIn} />
      </Card>
    </>
  );
}

const styles = themedStyles(() => ({
  head: { alignItems: 'center', gap: Spacing.xs },
  title: {
    fontFamily: Typography.serif,
    fontSize: 28,
    textAlign: 'center',
    color: Colors.gold,
  },
  subtitle: {
    fontFamily: Typography.sans,
    fontSize: 14,
    textAlign: 'center',
    color: Colors.textMuted,
  },
  card: { gap: Spacing.md },
  strong: { fontFamily: Typography.sansBold },
}));
