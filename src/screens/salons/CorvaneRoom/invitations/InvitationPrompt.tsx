import { Text, View } from 'react-native';

import { salons, type Salon } from '../../../../api/salons';
import { Button } from '../../../../components/buttons/Button';
import { PageNotice } from '../../../../components/pages/PageNotice';
import { useClosePage } from '../../../../hooks/useClosePage';
import { useSend } from '../../../../hooks/useSend';
import { useNotifications } from '../../../../session/NotificationsProvider';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Spacing } from '../../../../theme/tokens';
import { haptic } from '../../../../utils/haptic';

interface Props {
  salon: Salon;
  /** The member has accepted, and the service does not tell of it yet. */
  isAwaited: boolean;
  onAccepted: () => void;
}

export function InvitationPrompt({ salon: { uuid, name, theme }, isAwaited, onAccepted }: Props) {
  const { send, isBusy } = useSend();
  const isClosed = isBusy() || isAwaited;
  const closePage = useClosePage();
  const { refreshUnread } = useNotifications();

  const respond = async (action: 'accept' | 'decline') => {
    void haptic('light');
    const done = action === 'accept' ? 'Invitation acceptée !' : 'Invitation refusée.';
    const answer = await send(() => salons.respond(uuid, action), { done });
    if (!answer) {
      void haptic('error');
      return;
    }
    void refreshUnread();
    if (action === 'accept') onAccepted();
    else closePage();
  };
  return (
    <PageNotice icon="message-circle" title={name} text={theme ?? ''}>
      <Text style={[texts.heading, texts.centred]}>
        Vous avez été invité(e) à rejoindre ce salon.
      </Text>
      <View style={styles.buttons}>
        <Button
          label="Accepter"
          accessibilityLabel="Accepter l'invitation"
          loading={isClosed}
          onPress={() => respond('accept')}
          style={layout.fill}
        />
        <Button
          look="outline"
          label="Refuser"
          accessibilityLabel="Refuser l'invitation"
          disabled={isClosed}
          onPress={() => respond('decline')}
          style={layout.fill}
        />
      </View>
    </PageNotice>
  );
}

const styles = themedStyles(() => ({
  buttons: { flexDirection: 'row', gap: Spacing.sm, width: '100%', maxWidth: 360 },
}));
