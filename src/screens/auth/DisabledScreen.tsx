import { Text, View } from 'react-native';

import { useAuth } from '../../app/AuthProvider';
import { settings } from '../../settings';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { Section } from './shared/Section';
import { StatusPage } from './shared/StatusPage';
import { SupportBanner } from './shared/SupportBanner';

/** The only page of an account that its member had disabled. */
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
      <Text style={styles.text}>
        {
          "Votre compte a été désactivé à votre demande. Vous ne pouvez pas vous connecter tant qu'il est désactivé."
        }
      </Text>
      <View style={styles.box}>
        <Text style={styles.boxText}>
          {
            "BONNE NOUVELLE : vos données sont conservées intégralement (profil, livres, avis, messages, historique). Rien n'a été supprimé."
          }
        </Text>
      </View>
      {reason ? <Section label="Raison que vous avez indiquée">{reason}</Section> : null}
      <Section label="Comment réactiver mon compte ?">
        {
          "Contactez l'équipe Tezi Varandel via WhatsApp ou par email. Un administrateur procédera à la réactivation de votre compte dans les meilleurs délais. Vous retrouverez alors toutes vos données intactes."
        }
      </Section>
      <SupportBanner
        icon="message-circle"
        tone="gold"
        text="Contacter le support pour réactiver"
        accessibilityLabel="Contacter le support via WhatsApp pour réactiver mon compte"
        otherWay={`à ${settings.contactEmail}`}
      />
    </StatusPage>
  );
}

const styles = themedStyles(() => ({
  text: { fontFamily: Typography.sans, fontSize: 15, lineHeight: 22, color: Colors.text },
  box: { padding: Spacing.md, borderRadius: Radius.md, backgroundColor: Colors.goldBg },
  boxText: { fontFamily: Typography.sans, fontSize: 14, lineHeight: 21, color: Colors.text },
}));
