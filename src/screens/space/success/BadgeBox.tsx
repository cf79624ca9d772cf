import { Text, View } from 'react-native';

import type { BadgeCatalogEntry, BadgeSummary } from '../../../api/badges';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Icon } from '../../../components/icons/Icon';
import { ShortText } from '../../../components/texts/ShortText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { badgeProgress, type ReadingFacts } from './badgeProgress';

interface Props {
  badges: BadgeSummary;
  facts: ReadingFacts;
}

export function BadgeBox({ badges, facts }: Props) {
  const { unlocked = [], locked = [], count_unlocked: count = 0, count_total: total = 0 } = badges;
  const { total_xp: experience = 0, badge_xp: ofBadges, direct_xp: ofActions } = badges;
  const isSplit = ofBadges != null || ofActions != null;
  return (
    <View style={styles.box}>
      <View style={layout.row}>
        <Icon name="trophy" size={18} />
        <Text style={texts.strong}>{`Badges (${count}/${total})`}</Text>
      </View>
      {experience > 0 && (
        <View style={styles.experience}>
          <Text style={texts.accent}>{`XP total : ${experience}`}</Text>
          {isSplit && (
            <Text style={texts.fine}>
              {`dont ${Number(ofBadges) || 0} via badges · ${Number(ofActions) || 0} via activités`}
            </Text>
          )}
          <Text style={texts.fine}>
            {`${counted(unlocked.length, 'badge débloqué')} sur ${unlocked.length + locked.length}`}
          </Text>
        </View>
      )}
      {unlocked.map((badge) => (
        <Unlocked key={badge.badge_key} badge={badge} />
      ))}
      {locked.map((badge) => (
        <Locked key={badge.badge_key} badge={badge} facts={facts} />
      ))}
    </View>
  );
}

const colorOf = (rarity: BadgeCatalogEntry['rarity']) =>
  new Map<unknown, string>([
    ['legendary', Colors.warning],
    ['epic', Colors.info],
    ['rare', Colors.gold],
  ]).get(rarity) ?? Colors.textMuted;

const Unlocked = ({ badge }: { badge: BadgeCatalogEntry }) => (
  <View style={styles.badge}>
    <View style={[styles.disc, { backgroundColor: colorOf(badge.rarity) }]}>
      <Icon name={badge.icon || 'trophy'} size={20} color={Colors.textInverse} />
    </View>
    <View style={layout.lines}>
      <Text style={texts.strong}>{badge.name}</Text>
      <ShortText lines={2} style={texts.small}>
        {badge.description}
      </ShortText>
      <View style={styles.state}>
        <Icon name="check-circle" size={14} color={Colors.success} />
        <Text style={[texts.fine, { color: Colors.success }]}>Débloqué ★</Text>
      </View>
    </View>
  </View>
);

function Locked({ badge, facts }: { badge: BadgeCatalogEntry; facts: ReadingFacts }) {
  const progress = badgeProgress(badge.badge_key, facts);
  return (
    <View style={[styles.badge, styles.locked]}>
      <View style={[styles.disc, styles.lockedDisc]}>
        <Icon name={badge.icon || 'trophy'} size={20} color={Colors.textMuted} />
      </View>
      <View style={layout.lines}>
        <Text style={[texts.strong, { color: Colors.textMuted }]}>{badge.name}</Text>
        <ShortText lines={2} style={[texts.small, { color: Colors.textFaint }]}>
          {badge.description}
        </ShortText>
        {progress && <ProgressBar percent={progress.percent} />}
        <View style={styles.state}>
          <Icon name="lock" size={12} color={Colors.textMuted} />
          <Text style={texts.fine}>{progress?.text ?? 'Verrouillé ☆'}</Text>
        </View>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  box: { gap: 12 },
  experience: { padding: 12, borderRadius: Radius.md, backgroundColor: Colors.goldBg },
  badge: { flexDirection: 'row', gap: 12 },
  locked: { opacity: 0.85 },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderRadius: Radius.full,
  },
  lockedDisc: {
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: Colors.borderFaint,
    backgroundColor: Colors.bgCardDeep,
  },
  state: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
}));
