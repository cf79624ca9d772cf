import { useNavigation } from '@react-navigation/native';
import { Linking, Text, View } from 'react-native';

import type { Event } from '../../../api/events';
import { Button } from '../../../components/buttons/Button';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useToast } from '../../../feedback/useToast';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { haptic } from '../../../utils/haptic';
import { whatsappLink } from '../../../utils/outsideLinks';

interface Props {
  event: Event;
  isPast: boolean;
}

/** The contact is free text: "Hanta, 034 00 000 00 - 032 00 000 00 (le soir)". Gives the first number. */
const numberIn = (text?: string | null) =>
  /(\+?261|0(?!0))([\s()-]*\d){9}|\+?\d[\d\s()-]{7,}/.exec(text ?? '')?.[0];

export function OrganizerContact({ event, isPast }: Props) {
  const { uuid, title, organizer_uuid: organizer, contact_organizer: contact } = event;
  const navigation = useNavigation();
  const { showToast } = useToast();
  const question = `Bonjour, je vous contacte au sujet de l'événement « ${title} »`;

  const openWhatsApp = () => {
    void haptic('light');
    const number = numberIn(contact || event.organizer_phone);
    if (!number) {
      showToast('Aucun numéro WhatsApp disponible pour cet organisateur.', 'info');
      return;
    }
    Linking.openURL(whatsappLink(number, question)).catch(() =>
      showToast('WhatsApp indisponible.', 'error'),
    );
  };
  const openConversation = () => {
    void haptic('light');
    navigation.navigate('Conversation', {
      userUuid: organizer ?? '',
      userName: event.organizer_name || 'Organisateur',
      context: 'event',
      prefillMessage: `${question} (${uuid})`,
    });
  };

  const note = isPast
    ? 'Cet événement est passé — contact indisponible.'
    : contact && `Contact : ${contact}`;
  return (
    <View style={layout.stack}>
      <SectionTitle>{"Contacter l'organisateur"}</SectionTitle>
      <View style={styles.buttons}>
        <Button
          icon="message-circle"
          label="WhatsApp"
          accessibilityLabel={
            isPast ? 'Contact WhatsApp indisponible (événement passé)' : 'Contacter via WhatsApp'
          }
          disabled={isPast}
          onPress={openWhatsApp}
          style={[layout.fill, styles.whatsApp, isPast && styles.past]}
        />
        <Button
          icon="mail"
          label="Message"
          accessibilityLabel={
            isPast ? 'Message indisponible (événement passé)' : 'Envoyer un message privé'
          }
          disabled={isPast}
          onPress={openConversation}
          style={[layout.fill, isPast && styles.past]}
        />
      </View>
      {note ? <Text style={texts.small}>{note}</Text> : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  buttons: { flexDirection: 'row', gap: 12 },
  // WhatsApp's own green, dark enough for light letters.
  whatsApp: { backgroundColor: '#0E7A41' },
  past: { opacity: 0.5 },
}));
