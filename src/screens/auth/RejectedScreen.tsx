import { useState } from 'react';
import { Pressable, ScrollView, Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { auth } from '../../api/auth';
import { GoldButton } from '../../components/buttons/GoldButton';
import { Icon } from '../../components/icons/Icon';
import { useToast } from '../../feedback/ToastProvider';
import { a11yBtn, a11yHdr, minHitSlop, minTapStyle } from '../../utils/a11y';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { useAuth } from '../../app/AuthProvider';

/** The only page of a member whose registration was refused. */
export function RejectedScreen() {
  const { logout, refreshUser } = useAuth();
  const { showToast } = useToast();
  const [isSending, setSending] = useState(false);

  const resubmit = async () => {
    setSending(true);
    try {
      const { success, message } = await auth.resubmit();
      if (success) {
        showToast(message || 'Inscription resoumise.', 'success');
        await refreshUser().catch(() => undefined);
      } else {
        showToast(message || 'Erreur.', 'error');
      }
    } catch {
      showToast('Erreur reseau.', 'error');
    }
    setSending(false);
  };

  return (
    <SafeAreaView style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <Icon name="x-circle" size={72} />
        <Text style={styles.title} {...a11yHdr()}>
          Compte non approuvé
        </Text>
        <Text style={styles.text}>
          {"Votre inscription n'a pas été validée par l'administrateur."}
        </Text>
        <Text style={styles.hint}>
          {
            "Si l'administrateur vous a demande de corriger vos documents, vous pouvez les modifier puis soumettre a nouveau votre inscription."
          }
        </Text>
        <GoldButton
          label={isSending ? 'Envoi en cours…' : 'Soumettre à nouveau'}
          accessibilityLabel="Soumettre a nouveau mon inscription"
          disabled={isSending}
          onPress={resubmit}
          style={styles.button}
        />
        <Pressable
          onPress={logout}
          hitSlop={minHitSlop}
          style={minTapStyle()}
          {...a11yBtn('Se déconnecter')}
        >
          <Text style={styles.link}>Se déconnecter</Text>
        </Pressable>
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
  },
  title: {
    fontFamily: Typography.serif,
    fontSize: 24,
    textAlign: 'center',
    color: Colors.text,
  },
  text: {
    fontFamily: Typography.sans,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: Colors.text,
  },
  hint: {
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 20,
    textAlign: 'center',
    color: Colors.textMuted,
  },
  button: { alignSelf: 'stretch', marginTop: Spacing.sm },
  link: { fontFamily: Typography.sansMedium, fontSize: 15, color: Colors.gold },
}));
