import { Linking, Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { IconLine } from '../../../components/texts/IconLine';
import { a11yText } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { mailLink } from '../../../utils/outsideLinks';
import { LoanBlock } from './LoanBlock';
import type { Person } from './loanFacts';

const NOT_GIVEN = 'Non renseigné';

interface Props {
  label: string;
  person: Person;
  onShowOnMap: () => void;
}

export function PersonBlock({ label, person, onShowOnMap }: Props) {
  const { name, phone, email, address, position } = person;
  const [latitude, longitude] = position?.map((degrees) => degrees.toFixed(5)) ?? [];
  const place = `${latitude}, ${longitude}`;
  return (
    <LoanBlock title={label}>
      <View style={styles.head}>
        <Avatar size={50} uri={person.avatar} name={name} userUuid={person.uuid} />
        <Text style={[texts.strong, layout.fill]}>{name || '—'}</Text>
      </View>
      <View {...a11yText(`Téléphone : ${phone || NOT_GIVEN}`)}>
        <IconLine icon="phone" text={phone || NOT_GIVEN} />
      </View>
      {email ? (
        <Touch
          label={`Envoyer un email à ${email}`}
          role="link"
          onPress={() => void Linking.openURL(mailLink(email)).catch(() => undefined)}
          style={[layout.tap, styles.link]}
        >
          <View style={styles.mail}>
            <Icon name="mail" size={14} />
            <Text style={[texts.small, styles.address]}>{email}</Text>
          </View>
        </Touch>
      ) : (
        <IconLine icon="mail" text={NOT_GIVEN} />
      )}
      <View {...a11yText(`Adresse : ${address || 'Non renseignée'}`)}>
        <IconLine icon="home" text={address || NOT_GIVEN} />
      </View>
      {position ? (
        <View style={styles.place}>
          <View {...a11yText(`Coordonnées GPS : ${place}`)} style={styles.degrees}>
            <IconLine icon="map-pin" text={place} />
          </View>
          <Touch
            label={`Voir la position de ${name || "l'emprunteur"} sur la carte`}
            role="link"
            onPress={onShowOnMap}
            style={[layout.tap, styles.link]}
          >
            <Text style={texts.link}>Voir sur la carte</Text>
          </Touch>
        </View>
      ) : (
        <IconLine icon="map-pin" text={NOT_GIVEN} />
      )}
    </LoanBlock>
  );
}

const styles = themedStyles(() => ({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  // The links are high enough for a finger; the negative margin keeps the lines close together.
  link: { alignItems: 'flex-start', marginVertical: -10 },
  mail: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  address: { flexShrink: 1, color: Colors.gold, textDecorationLine: 'underline' },
  place: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  degrees: { flexGrow: 1, minWidth: 170 },
}));
