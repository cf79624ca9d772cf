import { useNavigation } from '@react-navigation/native';
import { Image, Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { buildSettings } from '../../../buildSettings';
import { Touch } from '../../../components/buttons/Touch';
import { Avatar } from '../../../components/members/Avatar';
import { NotificationBell } from '../../../components/pages/NotificationBell';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { useSocket } from '../../../session/SocketProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { missingInProfile } from '../../../utils/missingInProfile';

interface Props {
  user: User | null;
  onOpenAssociation: () => void;
}

export function HomeHeader({ user, onOpenAssociation }: Props) {
  const navigation = useNavigation();
  const { isConnected } = useSocket();
  const isIncomplete = missingInProfile(user).length > 0;
  const missing = isIncomplete ? ' — profil incomplet, toucher pour compléter' : '';
  return (
    <View style={styles.header}>
      <Touch
        label="Informations Tezi Varandel"
        onPress={onOpenAssociation}
        style={styles.association}
      >
        <Image
          source={require('../../../../assets/logo.png')}
          style={styles.logo}
          {...a11yHidden}
        />
        <View style={layout.fill}>
          <Text {...a11yHdr(1)} accessible={false} numberOfLines={1} style={texts.heading}>
            Tezi Varandel
          </Text>
          <OneLineText {...a11yHidden} style={texts.fine}>
            {buildSettings.tagline}
          </OneLineText>
        </View>
      </Touch>
      <NotificationBell />
      <Touch
        label={`Ouvrir mon profil${missing} — ${isConnected ? 'En ligne' : 'Hors ligne'}`}
        onPress={() => navigation.navigate('Profile')}
        style={layout.tap}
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
      </Touch>
    </View>
  );
}

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: 56,
    paddingLeft: Spacing.md,
    paddingRight: Spacing.sm,
  },
  association: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 44,
  },
  logo: { width: 36, height: 36, borderRadius: Radius.full },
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
