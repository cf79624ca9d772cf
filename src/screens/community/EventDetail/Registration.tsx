import { View } from 'react-native';

import { events, type Event } from '../../../api/events';
import { Button } from '../../../components/buttons/Button';
import { Notice } from '../../../components/notices/Notice';
import { ask } from '../../../feedback/ask';
import { useSend } from '../../../hooks/useSend';
import { themedStyles } from '../../../theme/themedStyles';
import { isFull, isRegistered } from '../../../utils/eventRules';

interface Props {
  event: Event;
  onChange: (apply: (event: Event) => Event) => void;
}

export function Registration({ event, onChange }: Props) {
  const { uuid, title } = event;
  const { send, isBusy } = useSend();
  const busy = isBusy();
  const showRegistration = (status: string | null, added: number) =>
    onChange((known) =>
      // After a lost answer the page may have loaded again, and counts the member already.
      isRegistered(known) === (status !== null)
        ? known
        : {
            ...known,
            my_registration: status,
            my_registration_status: status,
            attendee_count: (known.attendee_count ?? 0) + added,
          },
    );

  const register = async () => {
    if (await send(() => events.register(uuid), { done: '🎉 Inscription confirmée !' })) {
      showRegistration('confirmed', 1);
    }
  };
  const unregister = async () => {
    if (await send(() => events.unregister(uuid), { done: 'Désinscription effectuée' })) {
      showRegistration(null, -1);
    }
  };
  const askToUnregister = () =>
    ask('Se désinscrire ?', `Voulez-vous annuler votre inscription à « ${title} » ?`, {
      yes: 'Me désinscrire',
      onYes: unregister,
      isDestructive: true,
      by: 'phone',
    });

  if (isRegistered(event)) {
    return (
      <View style={styles.place}>
        <Notice tone="success" icon="check-circle" text="Vous êtes inscrit à cet événement" />
        <Button
          look="dangerOutline"
          label={busy ? '…' : 'Se désinscrire'}
          accessibilityLabel={`Se désinscrire de « ${title} »`}
          disabled={busy}
          onPress={askToUnregister}
        />
      </View>
    );
  }
  if (isFull(event)) {
    return (
      <Notice
        tone="danger"
        icon="x-circle"
        text="Événement complet — toutes les places sont prises."
      />
    );
  }
  return (
    <Button
      label={busy ? '…' : "S'inscrire à cet événement"}
      accessibilityLabel={`S'inscrire à « ${title} »`}
      disabled={busy}
      onPress={register}
      style={busy && styles.busy}
    />
  );
}

const styles = themedStyles(() => ({
  place: { gap: 12 },
  busy: { opacity: 0.6 },
}));
