/*
 * Shows the contact details of a relay point or the head office, one row for each way that has a
 * value. A fixed table says how each way looks, is spoken and is opened; the details are matched
 * to it by key. Rows with a link open another application, and a toast reports when that fails.
 * Rows without one are just read.
 */
import { Linking, Text, View } from 'react-native';

import { Card } from '../../../../components/lists/Card';
import { OutlineButton } from '../../../../components/buttons/OutlineButton';
import { Icon, type IconName } from '../../../../components/icons/Icon';
import { useToast } from '../../../../feedback/ToastProvider';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Typography } from '../../../../theme/tokens';
import { mailLink, phoneLink, whatsappLink } from '../../../../utils/outsideLinks';
import type { ShownDetail } from '../BookDetail';
import { PageSheet } from '../PageSheet';

/**
 * key is also the name of the field in virtualContactInfo that holds the value. A way without a
 * link, such as the address, cannot be pressed and needs no failure text.
 */
interface Way {
  key: 'email' | 'phone' | 'whatsapp' | 'address' | 'openingHours';
  icon: IconName;
  label: string;
  /**
   * The whole sentence a screen reader says for the row, in place of its label and value.
   */
  spoken: (value: string) => string;
  link?: (value: string) => string;
  failure?: string;
}

interface KnownWay extends Way {
  value: string;
}

/**
 * The rows appear in the order of this table, not in the order of the details received.
 */
const WAYS: Way[] = [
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
  { key: 'openingHours', icon: 'clock', label: 'Horaires', spoken: (value) => `Horaires : ${value}` },
];

type Props = Pick<
  ShownDetail,
  'virtualContactInfo' | 'showVirtualContactModal' | 'setShowVirtualContactModal'
>;

/** How to reach a relay point or the head office. */
export function HolderDetailsSheet(props: Props) {
  const { virtualContactInfo: info, setShowVirtualContactModal: setOpen } = props;
  const close = () => setOpen(false);
  // Keeps the ways that have a value and joins the value to them. Details with an address and a
  // phone number give two rows, the phone first. Null, missing and empty values are dropped, and
  // without details the list is empty.
  const known = WAYS.flatMap((way): KnownWay[] => {
    const value = info?.[way.key];
    return value ? [{ ...way, value }] : [];
  });
  // Without details the sheet has neither rows nor the sentence about missing details: that
  // sentence is for a holder whose details are there but hold no way of contact.
  return (
    <PageSheet
      visible={props.showVirtualContactModal}
      title={info?.label || 'Coordonnées du détenteur'}
      onClose={close}
    >
      {info?.description ? <Text style={styles.text}>{info.description}</Text> : null}
      {info && known.length === 0 && (
        <Text style={styles.text}>
          Aucune coordonnée de contact disponible pour ce détenteur.
        </Text>
      )}
      {known.map(({ key, ...way }) => (
        <ContactRow key={key} {...way} />
      ))}
      <OutlineButton
        label="Fermer"
        accessibilityLabel="Fermer le modal des coordonnées"
        onPress={close}
      />
    </PageSheet>
  );
}

/**
 * The key is left out because React keeps it for itself and does not pass it on as a prop.
 */
function ContactRow({ icon, label, spoken, link, failure = '', value }: Omit<KnownWay, 'key'>) {
  const { showToast } = useToast();
  // Stays undefined for a way without a link, which makes the card unpressable. The catch turns a
  // refused link, for example when no application can open it, into a toast instead of an
  // unhandled rejection.
  const open =
    link && (() => void Linking.openURL(link(value)).catch(() => showToast(failure, 'error')));
  // One element speaks for the row: the outer view when there is nothing to press, and otherwise
  // the card, so that it can be reached as a button.
  return (
    <View accessible={!open} accessibilityLabel={open ? undefined : spoken(value)}>
      <Card accessibilityLabel={spoken(value)} onPress={open} style={styles.way}>
        <Icon name={icon} size={20} color={Colors.gold} />
        <View style={styles.texts}>
          <Text style={styles.label}>{label}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      </Card>
    </View>
  );
}

/**
 * The texts fill the width beside the icon, so a long address wraps there.
 */
const styles = themedStyles(() => ({
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  way: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 0,
    paddingVertical: 12,
    backgroundColor: Colors.bgCardDeep,
  },
  texts: { flex: 1, gap: 2 },
  label: {
    color: Colors.textMuted,
    fontFamily: Typography.sansBold,
    fontSize: 11,
    letterSpacing: 0.5,
    textTransform: 'uppercase',
  },
  value: { color: Colors.text, fontFamily: Typography.sans, fontSize: 15, lineHeight: 21 },
}));
