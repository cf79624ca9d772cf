import { useState } from 'react';
import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { mediaAddress } from '../../../api/client/mediaAddress';
import { Touch } from '../../../components/buttons/Touch';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { a11yHidden } from '../../../platform/a11y';
import { Picture } from '../../../platform/views/Picture';
import { Spinner } from '../../../platform/views/Spinner';
import { useFeatureFlags } from '../../../session/FeatureFlagsProvider';
import { useSocket } from '../../../session/SocketProvider';
import { blend } from '../../../theme/palettes';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { getRoleBadges } from '../../../utils/roleBadges';
import { moodOf } from '../reading/moods';
import { initialsOf } from './initials';

interface Props {
  user: User;
  mood: string | null;
  isEditing: boolean;
  isAvatarOnItsWay: boolean;
  isOffline: boolean;
  onChangeAvatar: () => void;
  onEdit: () => void;
  onShare: () => void;
}

export function ProfileHero({ user, mood, isEditing, onEdit, onShare, ...avatar }: Props) {
  const roles = getRoleBadges(user);
  const feeling = moodOf(mood);
  return (
    <View style={styles.hero}>
      <AvatarButton user={user} {...avatar} />
      <View style={styles.nameRow}>
        <Text maxFontSizeMultiplier={1.4} style={[texts.title, styles.name]}>
          {user.name}
        </Text>
        {!isEditing && (
          <IconTouchable
            name="edit-3"
            size={16}
            accessibilityLabel="Éditer mon profil"
            onPress={onEdit}
            style={styles.round}
          />
        )}
        <IconTouchable
          name="share-2"
          size={16}
          accessibilityLabel="Partager mon profil par QR code"
          onPress={onShare}
          style={styles.round}
        />
      </View>
      {user.email ? (
        <Text maxFontSizeMultiplier={1.4} style={[texts.muted, texts.centred]}>
          {user.email}
        </Text>
      ) : null}
      {roles.length > 0 && (
        <View {...a11yHidden} style={styles.badges}>
          {roles.map((role) => (
            <StatusBadge key={role.label} {...role} />
          ))}
        </View>
      )}
      <View style={styles.badges}>
        {user.status === 'active' && (
          <View style={[styles.pill, styles.active]}>
            <Icon name="check-circle" size={13} color={Colors.success} />
            <Text style={[styles.pillText, { color: Colors.success }]}>Compte actif</Text>
          </View>
        )}
        {feeling && (
          <View style={[styles.pill, { borderColor: feeling.color, backgroundColor: feeling.bg }]}>
            <Icon name={feeling.icon} size={13} color={feeling.color} />
            <Text style={[styles.pillText, { color: feeling.color }]}>{feeling.label}</Text>
          </View>
        )}
      </View>
    </View>
  );
}

type AvatarProps = Pick<Props, 'user' | 'isAvatarOnItsWay' | 'isOffline' | 'onChangeAvatar'>;

function AvatarButton({ user, isAvatarOnItsWay, isOffline, onChangeAvatar }: AvatarProps) {
  const { isConnected } = useSocket();
  const { isEnabled } = useFeatureFlags();
  const canChange = isEnabled('profile_avatar_edit');
  const address = mediaAddress(user.avatar_url);
  const [failed, setFailed] = useState<string | null>(null);
  const presence = isConnected ? 'En ligne' : 'Hors ligne';
  const label = canChange
    ? 'Modifier ma photo de profil'
    : 'Photo de profil (modification désactivée)';
  const isClosed = !canChange || isAvatarOnItsWay || isOffline;
  return (
    <Touch
      label={`${label} — ${presence}`}
      hint={
        canChange
          ? 'Ouvre la galerie pour choisir une nouvelle photo.'
          : "La modification de la photo est gérée par l'administration."
      }
      disabled={isClosed}
      onPress={onChangeAvatar}
      style={styles.avatar}
    >
      <View {...a11yHidden}>
        <View style={styles.ring}>
          {address && failed !== address ? (
            <Picture source={address} onError={() => setFailed(address)} />
          ) : (
            <Text allowFontScaling={false} style={styles.initials}>
              {initialsOf(user.name)}
            </Text>
          )}
        </View>
        {isAvatarOnItsWay ? (
          <View style={styles.sending}>
            <Spinner color="#FFFFFF" />
          </View>
        ) : (
          canChange && (
            <View style={styles.camera}>
              <Icon name="camera" size={12} color="#FFFFFF" />
            </View>
          )
        )}
        <View style={[styles.presence, !isConnected && styles.away]}>
          <View style={styles.dot} />
          <Text allowFontScaling={false} style={styles.presenceText}>
            {presence}
          </Text>
        </View>
      </View>
    </Touch>
  );
}

const DIAMETER = 80;

const styles = themedStyles(() => ({
  hero: {
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingBottom: Spacing.md,
    borderBottomWidth: 1,
    borderBottomColor: Colors.goldBorder,
    backgroundColor: Colors.goldCard,
  },
  avatar: { marginTop: -DIAMETER / 2, marginBottom: Spacing.sm, borderRadius: Radius.full },
  ring: {
    width: DIAMETER,
    height: DIAMETER,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 3,
    borderColor: Colors.gold,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  initials: { color: Colors.gold, fontFamily: Typography.serif, fontSize: 28 },
  sending: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
  },
  camera: {
    position: 'absolute',
    right: -4,
    bottom: 6,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
  },
  presence: {
    position: 'absolute',
    bottom: -8,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: Radius.full,
    backgroundColor: Colors.success,
    pointerEvents: 'none',
  },
  away: { backgroundColor: Colors.danger },
  dot: { width: 5, height: 5, borderRadius: 3, backgroundColor: '#FFFFFF' },
  presenceText: { color: '#FFFFFF', fontFamily: Typography.sansBold, fontSize: 10 },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, maxWidth: '100%' },
  name: { flexShrink: 1, textAlign: 'center' },
  round: { borderRadius: Radius.full, backgroundColor: Colors.goldBg },
  badges: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 6 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: Radius.full,
  },
  // Mixed with the card's colour: over the tinted background the words could hardly be read.
  active: {
    borderColor: Colors.greenBorder,
    backgroundColor: blend(Colors.green, Colors.bgCard, 0.1),
  },
  pillText: { fontFamily: Typography.sansBold, fontSize: 12 },
}));
