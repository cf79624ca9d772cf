import { ScrollView, Text } from 'react-native';

import { auth } from '../../api/auth';
import { GoldButton } from '../../components/buttons/GoldButton';
import { Icon } from '../../components/icons/Icon';
import { Page } from '../../components/pages/Page';
import { useToast } from '../../feedback/useToast';
import { useSend } from '../../hooks/useSend';
import { a11yHdr } from '../../platform/a11y';
import { useAuth } from '../../session/AuthProvider';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { DocumentsBox } from './shared/DocumentsBox';
import { SignOutButton } from './shared/StatusPage';

export function RejectedScreen() {
  const { user } = useAuth();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();

  const resubmit = async () => {
    const answer = await send(auth.resubmit, {
      refusal: 'Erreur.',
      failure: () => 'Erreur reseau.',
    });
    if (answer) showToast(answer.message || 'Inscription resoumise.', 'success');
  };

  return (
    <Page edges={['top', 'bottom']}>
      <ScrollView contentContainerStyle={styles.content}>
        <Icon name="x-circle" size={72} />
        <Text style={[texts.pageTitle, texts.centred]} {...a11yHdr()}>
          Compte non approuvé
        </Text>
        <Text style={[texts.body, texts.centred]}>
          {"Votre inscription n'a pas été validée par l'administrateur."}
        </Text>
        <Text style={[texts.small, texts.centred]}>
          {
            "Si l'administrateur vous a demande de corriger vos documents, vous pouvez les modifier puis soumettre a nouveau votre inscription."
          }
        </Text>
        {user && <DocumentsBox user={user} />}
        <GoldButton
          label="Soumettre à nouveau"
          busyLabel="Envoi en cours…"
          accessibilityLabel="Soumettre a nouveau mon inscription"
          loading={isBusy()}
          onPress={resubmit}
          style={styles.button}
        />
        <SignOutButton />
      </ScrollView>
    </Page>
  );
}

const styles = themedStyles(() => ({
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
  },
  button: { alignSelf: 'stretch', marginTop: Spacing.sm },
}));
