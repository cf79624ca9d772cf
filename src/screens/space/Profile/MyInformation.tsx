import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { parseGenres } from '../../../utils/genres';
import { unwrapHoursText } from '../../../utils/openingHours';
import { hasPosition } from '../../../utils/positions';

interface Props {
  user: User;
  onOpenHours: () => void;
}

export function MyInformation({ user, onOpenHours }: Props) {
  const genres = parseGenres(user.preferred_genres);
  const hours = unwrapHoursText(user.relay_hours);
  return (
    <View>
      {!!user.is_contributor && (
        <Row icon="at-sign" label="Pseudo public" value={user.pseudo || 'Non défini (optionnel)'} />
      )}
      <Row icon="user" label="Nom" value={user.name} />
      <Row icon="mail" label="Email" value={user.email} />
      <Row icon="phone" label="Téléphone" value={user.phone} />
      <Row icon="map-pin" label="Ville" value={user.city} />
      <Row icon="home" label="Adresse" value={user.address} />
      <Row icon="navigation" label="Position sur la carte" value="Non définie">
        {hasPosition(user) && (
          <View style={styles.pinned}>
            <Text style={texts.medium}>Épinglée</Text>
            <Icon name="map-pin" size={14} />
          </View>
        )}
      </Row>
      <Row icon="align-left" label="Bio" value={user.bio} />
      <Row icon="facebook" label="Facebook" value={user.facebook_profile} />
      {!!user.is_relay_member && (
        <Touch
          label="Modifier mes horaires de disponibilité de membre relais"
          onPress={onOpenHours}
          style={styles.row}
        >
          <Fact
            icon="clock"
            label="Horaires de disponibilité (membre relais)"
            value={hours ?? 'Non définis — appuyez pour les préciser'}
            lines={2}
          />
          <Icon name="chevron-right" size={18} color={Colors.textMuted} />
        </Touch>
      )}
      <Row icon="tag" label="Genres préférés" isLast>
        {genres.length > 0 && (
          <View style={styles.genres}>
            {genres.map((genre, place) => (
              <Text key={`${genre} ${place}`} style={[texts.small, styles.genre]}>
                {genre}
              </Text>
            ))}
          </View>
        )}
      </Row>
    </View>
  );
}

interface FactProps {
  icon: IconName;
  label: string;
  value?: string | null;
  lines?: number;
  children?: ReactNode;
}

const Row = ({ isLast, ...fact }: FactProps & { isLast?: boolean }) => (
  <View style={[styles.row, isLast && styles.last]}>
    <Fact {...fact} />
  </View>
);

const Fact = ({ icon, label, value, lines, children }: FactProps) => (
  <>
    <Icon name={icon} size={18} />
    <View style={layout.lines}>
      <Text style={texts.label}>{label}</Text>
      {children || (
        <Text numberOfLines={lines} style={texts.medium}>
          {value || '—'}
        </Text>
      )}
    </View>
  </>
);

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  last: { borderBottomWidth: 0 },
  pinned: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  genres: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, paddingTop: 2 },
  genre: {
    paddingHorizontal: 10,
    paddingVertical: 3,
    overflow: 'hidden',
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
    color: Colors.gold,
  },
}));
