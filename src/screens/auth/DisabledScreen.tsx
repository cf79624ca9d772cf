import { Text, View } from 'react-native';

import { buildSettings } from '../../buildSettings';
import { useAuth } from '../../session/AuthProvider';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { StatusFact, StatusPage, SupportBanner } from './shared/StatusPage';

export function DisabledScreen() {
  const reason = useAuth().user?.disabled_reason;
  return (
    <StatusPage
      icon="pause"
      tone="gold"
      title="Compte désactivé"
      summary="DÉSACTIVATION VOLONTAIRE"
      logoutText="Se déconnecter de cet appareil"
    >
      <Text style={texts.body}>
        {
          "Votre compte a été désactivé à votre demande. Vous ne pouvez pas vous connecter tant qu'il est désactivé."
        }
      </Text>
      <View style={styles.box}>
        <Text style={texts.body}>
          {
            "BONNE NOUVELLE : vos données sont conservées intégralement (profil, livres, avis, messages, historique). Rien n'a été supprimé."
          }
        </Text>
      </View>
      {reason ? <StatusFact label="Raison que vous avez indiquée">{reason}</StatusFact> : null}
      <StatusFact label="Comment réactiver mon compte ?">
        {
          "Contactez l'équipe Tezi Varandel via WhatsApp ou par email. Un administrateur procédera à la réactivation de votre compte dans les meilleurs délais. Vous retrouverez alors toutes vos données intactes."
        }
      </StatusFact>
      <SupportBanner
        icon="message-circle"
        tone="gold"
        text="Contacter le support pour réactiver"
        accessibilityLabel="Contacter le support via WhatsApp pour réactiver mon compte"
        otherContact={`à ${buildSettings.contactEmail}`}
      />
    </StatusPage>
  );
}

const styles = themedStyles(() => ({
  box: { padding: Spacing.md, borderRadius: Radius.md, backgroundColor: Colors.goldCard },
}));
