import { Text, View } from 'react-native';

import type { BadgeCatalogEntry } from '../../../api/badges';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Icon } from '../../../components/icons/Icon';
import { a11yProgress } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { PreviewBlock } from './PreviewBlock';

const LEVEL_STEP = 500;

export function levelOf(experience: number) {
  const points = Math.max(0, Math.floor(experience));
  const within = points % LEVEL_STEP;
  return {
    level: Math.floor(points / LEVEL_STEP) + 1,
    within,
    needed: LEVEL_STEP,
    percent: Math.round((100 * within) / LEVEL_STEP),
  };
}

export function Experience({ total }: { total: number }) {
  const { level, within, needed, percent } = levelOf(total);
  return (
    <View style={styles.box}>
      <View style={styles.between}>
        <View style={styles.level}>
          <Icon name="zap" size={12} color={Colors.textInverse} />
          <Text style={[texts.label, styles.levelText]}>{`Niveau ${level}`}</Text>
        </View>
        <Text style={texts.small}>{`${within} / ${needed} XP`}</Text>
      </View>
      <View {...a11yProgress('Progression du niveau', percent / 100)}>
        <ProgressBar percent={percent} height={6} trackColor={Colors.borderFaint} />
      </View>
      <Text style={[texts.fine, styles.total]}>{`${total} XP au total`}</Text>
    </View>
  );
}

const RARITIES: unknown[] = ['legendary', 'epic', 'rare', 'uncommon', 'common'];
const RARITY_COLORS = ['#8B4513', '#001F5B', '#1A4D3A', '#6B7280'];
const SHOWN_BADGES = 5;

const rankOf = ({ rarity }: BadgeCatalogEntry) => {
  const rank = RARITIES.indexOf(rarity);
  return rank < 0 ? RARITIES.length : rank;
};

export function RarestBadges({ badges }: { badges?: BadgeCatalogEntry[] }) {
  const shown = [...(badges ?? [])].sort((a, b) => rankOf(a) - rankOf(b)).slice(0, SHOWN_BADGES);
  if (shown.length === 0) return null;
  return (
    <PreviewBlock icon="trophy" title="Badges débloqués">
      <View style={styles.chips}>
        {shown.map((badge) => (
          <View
            key={badge.badge_key}
            style={[
              styles.badge,
              { backgroundColor: RARITY_COLORS[rankOf(badge)] ?? Colors.textMuted },
            ]}
          >
            <Icon name={badge.icon || 'trophy'} size={14} color={Colors.textInverse} />
            <OneLineText style={[texts.fine, styles.badgeName]}>
              {badge.name || 'Badge'}
            </OneLineText>
          </View>
        ))}
      </View>
    </PreviewBlock>
  );
}

const styles = themedStyles(() => ({
  box: {
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  between: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: Spacing.xs,
  },
  level: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
  },
  levelText: { color: Colors.textInverse },
  total: { textAlign: 'right' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  badge: {
    alignItems: 'center',
    gap: 2,
    maxWidth: 90,
    paddingHorizontal: Spacing.sm,
    paddingVertical: 6,
    borderRadius: Radius.sm,
  },
  badgeName: { maxWidth: '100%', color: Colors.textInverse },
}));
