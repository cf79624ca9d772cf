import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { Icon } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { parseGenres } from '../../../utils/genres';
import { PreviewBlock } from './PreviewBlock';

export const PrivateNotice = () => (
  <View style={styles.notice}>
    <Icon name="lock" size={22} color={Colors.textMuted} />
    <Text style={texts.strong}>Profil privé</Text>
    <Text style={[texts.small, texts.centred]}>
      Votre profil est privé. Seuls votre nom et votre avatar sont visibles par les autres
      utilisateurs.
    </Text>
  </View>
);

export function PreviewDetails({ user }: { user: User | null }) {
  const genres = parseGenres(user?.preferred_genres);
  return (
    <>
      {genres.length > 0 && (
        <PreviewBlock icon="book" title="Genres préférés">
          <View style={styles.chips}>
            {genres.map((genre) => (
              <Text key={genre} style={[texts.small, styles.genre]}>
                {genre}
              </Text>
            ))}
          </View>
        </PreviewBlock>
      )}
      {user?.bio?.trim() ? (
        <PreviewBlock icon="align-left" title="Bio">
          <Text style={texts.body}>{user.bio}</Text>
        </PreviewBlock>
      ) : null}
      <View style={layout.stack}>
        <Contact
          icon="mail"
          label="Email"
          value={user?.email}
          isShown={!!user?.privacy_show_email}
        />
        <Contact
          icon="phone"
          label="Téléphone"
          value={user?.phone}
          isShown={!!user?.privacy_show_phone}
        />
      </View>
    </>
  );
}

interface ContactProps {
  icon: IconName;
  label: string;
  value?: string | null;
  isShown: boolean;
}

const Contact = ({ icon, label, value, isShown }: ContactProps) => (
  <View style={layout.row}>
    <Icon name={icon} size={16} color={Colors.textMuted} />
    <View style={layout.fill}>
      <Text style={texts.label}>{label}</Text>
      <Text style={texts.medium}>{isShown ? value || '—' : 'Masqué'}</Text>
    </View>
    <StatusBadge
      label={isShown ? 'Visible' : 'Masqué'}
      icon={isShown ? 'check' : 'lock'}
      variant={isShown ? 'green' : 'neutral'}
      style={styles.mark}
    />
  </View>
);

const styles = themedStyles(() => ({
  notice: {
    alignItems: 'center',
    gap: 6,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  genre: {
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
    color: Colors.gold,
  },
  mark: { alignSelf: 'center' },
}));
