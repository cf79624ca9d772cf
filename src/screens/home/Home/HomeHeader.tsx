import { Image, Pressable, Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useSocket } from '../../../app/SocketProvider';
import { Avatar } from '../../../components/members/Avatar';
import { NotificationBell } from '../../../components/pages/NotificationBell';
import { settings } from '../../../settings';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yBtn, a11yHdr, a11yHidden, minTapStyle } from '../../../utils/a11y';
import { missingInProfile } from '../../../utils/missingInProfile';

interface Props {
  user: User | null;
  onOpenAssociation: () => void;
}

/** Stays above what scrolls. */
export function HomeHeader({ user, onOpenAssociation }: Props) {
  const navigation = useAppNavigation();
  const { isConnected } = useSocket();
  const isIncomplete = missingInProfile(user).length > 0;
  const missing = isIncomplete ? ' — profil incomplet, toucher pour compléter' : '';
  return (
    <View style={styles.header}>
      <Pressable
        {...a11yBtn('Informations Tezi Varandel')}
        onPress={onOpenAssociation}
        style={({ pressed }) => [styles.association, pressed && styles.pressed]}
      >
        <Image source={require('../../../../assets/logo.png')} style={styles.logo} {...a11yHidden} />
        <View style={styles.names}>
          <Text {...a11yHdr(1)} numberOfLines={1} style={texts.heading}>
            Tezi Varandel
          </Text>
          <Text {...a11yHidden} numberOfLines={1} style={texts.fine}>
            {settings.tagline}
          </Text>
        </View>
      </Pressable>
      <NotificationBell />
      <Pressable
        {...a11yBtn(`Ouvrir mon profil${missing} — ${isConnected ? 'En ligne' : 'Hors ligne'}`)}
        onPress={() => navigation.navigate('Profile')}
        style={minTapStyle()}
      >
        <View {...a11yHidden}>
          <Avatar uri={user?.avatar_url} name={user?.name ?? 'Vous'} size={32} />
          <View
            style={[
              styles.dot,
              styles.presence,
              { backgroundColor: isConnected ? Colors.success : Colors.danger },
            ]}
          />
          {isIncomplete && <View style={[styles.dot, styles.incomplete]} />}
        </View>
      </Pressable>
    </View>
  );
}

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: 56,
    paddingHorizontal: Spacing.md,
  },
  association: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, minHeight: 44 },
  pressed: { opacity: 0.7 },
  logo: { width: 36, height: 36, borderRadius: Radius.full },
  names: { flex: 1 },
  dot: {
    position: 'absolute',
    right: -2,
    width: 10,
    height: 10,
    borderWidth: 1,
    borderColor: Colors.bg,
    borderRadius: Radius.full,
  },
  presence: { bottom: -2 },
  incomplete: { top: -2, backgroundColor: Colors.danger },
}));
