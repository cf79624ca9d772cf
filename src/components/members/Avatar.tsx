import { memo, useState } from 'react';
import { Text, View, type ImageSourcePropType, type StyleProp, type ViewStyle } from 'react-native';

import { mediaAddress } from '../../api/client/mediaAddress';
import { useSpoken } from '../../hooks/useSpoken';
import { a11yHidden, a11yImg } from '../../platform/a11y';
import { Picture } from '../../platform/views/Picture';
import { usePresenceStatus, type PresenceStatus } from '../../session/PresenceProvider';
import { tint } from '../../theme/palettes';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';

const SIZES = { sm: 32, md: 48, lg: 96 };

interface Props {
  uri?: string | null;
  name?: string | null;
  size?: keyof typeof SIZES | number;
  ring?: 'none' | 'online' | 'admin' | 'relay';
  /** A picture bundled with the app, in place of `uri`. */
  source?: ImageSourcePropType;
  style?: StyleProp<ViewStyle>;
  apiBase?: string;
  /** Must open the member's profile: screen readers say so. */
  onPress?: () => void;
  /** Adds the dot that shows whether the member is online. */
  userUuid?: string | null;
}

const PRESENCE: Record<PresenceStatus, string> = {
  online: ' — En ligne',
  offline: ' — Hors ligne',
  unknown: '',
};

/** Spread, since some characters take two places in a string. */
const initialOf = (name: unknown) =>
  (typeof name === 'string' && [...name.trim()][0]?.toUpperCase()) || '?';

export const Avatar = memo(function Avatar({
  uri,
  name,
  size = 'md',
  ring = 'none',
  source,
  style,
  apiBase,
  onPress,
  userUuid,
}: Props) {
  const presence = usePresenceStatus(userUuid);
  const [failed, setFailed] = useState<string | null>(null);
  const diameter = typeof size === 'number' ? size : (SIZES[size] ?? SIZES.md);
  const dot = Math.min(13, Math.max(9, Math.round(diameter * 0.26)));
  // On the circle's edge, halfway between its right and its foot.
  const inset = 0.146 * diameter - dot / 2;
  const address = mediaAddress(uri, apiBase);
  const picture = source ?? address;
  const pictureKey = address ?? 'source';
  const label = `Avatar de ${name || 'utilisateur'}${PRESENCE[presence]}`;

  const spoken = useSpoken(onPress ? a11yHidden : a11yImg(label));

  const avatar = (
    <View {...spoken} style={{ width: diameter, height: diameter }}>
      <View style={[styles.frame, styles[`${ring}Ring`], style]}>
        {picture && failed !== pictureKey ? (
          <Picture source={picture} onError={() => setFailed(pictureKey)} />
        ) : (
          <Text
            allowFontScaling={false}
            style={[styles.initial, { fontSize: Math.round(diameter * 0.42) }]}
          >
            {initialOf(name)}
          </Text>
        )}
      </View>
      {presence !== 'unknown' && (
        <View
          style={[
            styles.dot,
            styles[`${presence}Dot`],
            { right: inset, bottom: inset, width: dot, height: dot },
          ]}
        />
      )}
    </View>
  );
  if (!onPress) return avatar;
  return (
    <Touch label={`${label} — Voir le profil`} onPress={onPress}>
      {avatar}
    </Touch>
  );
});

const styles = themedStyles(() => ({
  frame: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldCard,
  },
  noneRing: {},
  onlineRing: {
    borderWidth: 2,
    borderColor: Colors.green,
    boxShadow: `0 0 6px ${tint(Colors.green, 0.45)}`,
  },
  adminRing: { borderWidth: 2, borderColor: Colors.gold },
  relayRing: { borderWidth: 2, borderColor: Colors.orange },
  initial: { color: Colors.gold, fontFamily: Typography.serif },
  dot: {
    position: 'absolute',
    borderWidth: 2,
    borderColor: Colors.bgCard,
    borderRadius: Radius.full,
  },
  onlineDot: { backgroundColor: Colors.green },
  offlineDot: { backgroundColor: Colors.red },
}));
