import { Text, View } from 'react-native';

import type { PublicProfile } from '../../../api/members';
import { Icon } from '../../../components/icons/Icon';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yText } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

export function ProfileCounters({ profile }: { profile: PublicProfile }) {
  const counters: [label: string, count: number | undefined][] = [
    ['amis', profile.friends_count ?? profile.friend_count],
    ['livres', profile.book_count],
    ['en cours', profile.active_borrows],
    ['rendus', profile.completed_borrows ?? profile.total_borrows],
    ['revues', profile.review_count],
  ];
  if (profile.is_contributor) counters.push(['followers', profile.followers_count]);
  // Profiles that are closed to the reader come without counts, which must not show as 0.
  if (counters.every(([, count]) => count === undefined)) return null;
  return (
    <View style={styles.counters}>
      {counters.map(([label, count = 0]) => (
        <View key={label} {...a11yText(`${count} ${label}`)} style={styles.counter}>
          <Text style={texts.title}>{count}</Text>
          <Text style={texts.fine}>{label}</Text>
        </View>
      ))}
    </View>
  );
}

const SHOWN_BADGES = 6;

const RARITIES = new Map<unknown, { icon: IconName; color: string }>([
  ['legendary', { icon: 'crown', color: '#FFD700' }],
  ['epic', { icon: 'gem', color: '#9C27B0' }],
  ['rare', { icon: 'star', color: '#2196F3' }],
]);

export function BadgeRow({ profile }: { profile: PublicProfile }) {
  const { badges = [], badges_count: total = 0, total_xp: experience = 0 } = profile;
  if (badges.length === 0 && experience <= 0) return null;
  return (
    <View style={styles.badges}>
      {experience > 0 && <BadgeChip icon="zap" color={Colors.gold} text={`${experience} XP`} />}
      {badges.slice(0, SHOWN_BADGES).map(({ badge_key, badge_name, rarity }) => (
        <BadgeChip
          key={badge_key}
          {...(RARITIES.get(rarity) ?? { icon: 'medal', color: Colors.textMuted })}
          text={badge_name || badge_key}
        />
      ))}
      {total > SHOWN_BADGES && <Text style={texts.small}>{`+${total - SHOWN_BADGES}`}</Text>}
    </View>
  );
}

const BadgeChip = ({ icon, color, text }: { icon: IconName; color: string; text: string }) => (
  <View style={[styles.badge, { borderColor: color }]}>
    <Icon name={icon} size={13} color={color} />
    <ShortText lines={1} style={[texts.fine, styles.badgeText]}>
      {text}
    </ShortText>
  </View>
);

const styles = themedStyles(() => ({
  counters: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-around',
    rowGap: Spacing.sm,
  },
  counter: { alignItems: 'center', minWidth: 44 },
  badges: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: '100%',
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: Radius.full,
  },
  badgeText: { flexShrink: 1, color: Colors.text },
}));
