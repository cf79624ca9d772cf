import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { outcomeOf } from '../../../api/client/attempt';
import { refusalIn } from '../../../api/client/errors';
import { members } from '../../../api/members';
import { buildSettings } from '../../../buildSettings';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { Icon } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { useDialogTurn } from '../../../hooks/overlayQueue';
import { useForm } from '../../../hooks/useForm';
import { useSend } from '../../../hooks/useSend';
import { a11yHdr } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

export function EmailCheck() {
  const { user } = useAuth();
  return user ? <Check key={user.uuid} user={user} /> : null;
}

function Check({ user }: { user: User }) {
  const { send } = useSend();
  const [isClosed, setClosed] = useState(false);
  const isVisible = useDialogTurn(!isClosed && !!user.email && !user.email_verified_at);
  const form = useForm({ start: { email: user.email ?? '' } });

  const verify = async (email: string) => {
    const answer = await outcomeOf(members.verifyEmail(email.trim()));
    const isLost = answer instanceof Error;
    // Members can't close this dialog: when the service fails, it closes until the next start.
    if (isLost || (refusalIn(answer, '').status ?? 0) >= 500) setClosed(true);
    if (isLost) throw answer;
    return answer;
  };
  const submit = async () => {
    if (await form.submit(({ email }) => send(() => verify(email)))) setClosed(true);
  };

  return (
    <CenteredDialog visible={isVisible} locked label="Vérifiez votre adresse email">
      <ScrollView
        style={styles.scroll}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
      >
        {/* Browsers focus the first element of a dialog: a field there would bring up the keyboard. */}
        <View tabIndex={-1} style={styles.head}>
          <Icon name="alert-circle" size={28} color={Colors.warning} />
          <Text {...a11yHdr()} style={[texts.title, layout.fill]}>
            Vérifiez votre adresse email
          </Text>
        </View>
        <Text style={texts.muted}>
          {
            "Votre adresse email vous servira pour la récupération de mot de passe. Vérifiez qu'elle est correcte ou corrigez-la si besoin."
          }
        </Text>
        <Input
          {...form.field('email')}
          label="Votre email actuel"
          placeholder={buildSettings.emailExample}
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="email"
          maxLength={255}
          style={layout.field}
        />
        <GoldButton
          label="Valider"
          accessibilityLabel="Valider mon email"
          busyLabel="Validation..."
          loading={form.isSending}
          onPress={submit}
        />
      </ScrollView>
    </CenteredDialog>
  );
}

const styles = themedStyles(() => ({
  scroll: { flexGrow: 0 },
  content: { gap: Spacing.md, padding: Spacing.lg },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
}));
