import { Linking, Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { useToast } from '../../../feedback/useToast';
import { a11yText } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { mailLink, phoneLink, whatsappLink } from '../../../utils/outsideLinks';
import type { ContactInfo } from './contactInfo';
import { PageSheet } from './PageSheet';

interface Contact {
  key: 'email' | 'phone' | 'whatsapp' | 'address' | 'openingHours';
  icon: IconName;
  label: string;
  spoken: (value: string) => string;
  link?: (value: string) => string;
  failure?: string;
}

interface KnownContact extends Contact {
  value: string;
}

const CONTACTS: Contact[] = [
  {
    key: 'email',
    icon: 'mail',
    label: 'Email',
    spoken: (email) => `Envoyer un email à ${email}`,
    link: mailLink,
    failure: "Impossible d'ouvrir l'email.",
  },
  {
    key: 'phone',
    icon: 'phone',
    label: 'Téléphone',
    spoken: (phone) => `Appeler le ${phone}`,
    link: phoneLink,
    failure: "Impossible d'ouvrir le téléphone.",
  },
  {
    key: 'whatsapp',
    icon: 'message-circle',
    label: 'WhatsApp',
    spoken: (phone) => `Ouvrir WhatsApp ${phone}`,
    link: whatsappLink,
    failure: "Impossible d'ouvrir WhatsApp.",
  },
  { key: 'address', icon: 'map-pin', label: 'Adresse', spoken: (value) => `Adresse : ${value}` },
  {
    key: 'openingHours',
    icon: 'clock',
    label: 'Horaires',
    spoken: (value) => `Horaires : ${value}`,
  },
];

interface Props {
  visible: boolean;
  info: ContactInfo | null;
  onClose: () => void;
}

export function HolderDetailsSheet({ visible, info, onClose }: Props) {
  const known = CONTACTS.flatMap((contact): KnownContact[] => {
    const value = info?.[contact.key];
    return value ? [{ ...contact, value }] : [];
  });
  return (
    <PageSheet
      visible={visible}
      title={info?.label || 'Coordonnées du détenteur'}
      onClose={onClose}
      footer={
        <Button
          look="outline"
          label="Fermer"
          accessibilityLabel="Fermer le modal des coordonnées"
          onPress={onClose}
        />
      }
    >
      {info?.description ? <Text style={texts.muted}>{info.description}</Text> : null}
      {info && !info.isUnanswered && known.length === 0 && (
        <Text style={texts.muted}>Aucune coordonnée de contact disponible pour ce détenteur.</Text>
      )}
      {known.map(({ key, ...contact }) => (
        <ContactRow key={key} {...contact} />
      ))}
    </PageSheet>
  );
}

function ContactRow({ icon, label, spoken, link, failure = '', value }: Omit<KnownContact, 'key'>) {
  const { showToast } = useToast();
  const open =
    link && (() => void Linking.openURL(link(value)).catch(() => showToast(failure, 'error')));
  return (
    <View {...(!open && a11yText(spoken(value)))}>
      <Card accessibilityLabel={spoken(value)} onPress={open} style={styles.contact}>
        <Icon name={icon} size={20} color={Colors.gold} />
        <View style={layout.lines}>
          <Text style={texts.label}>{label}</Text>
          <Text style={texts.body}>{value}</Text>
        </View>
      </Card>
    </View>
  );
}

const styles = themedStyles(() => ({
  contact: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 0,
    paddingVertical: 12,
    backgroundColor: Colors.bgCardDeep,
  },
}));
