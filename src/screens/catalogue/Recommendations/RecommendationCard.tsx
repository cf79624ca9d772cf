import { Text, View } from 'react-native';

import type { Recommendation } from '../../../api/recommendations';
import { CoverImage } from '../../../components/book/CoverImage';
import { StrategyBadge } from '../../../components/book/StrategyBadge';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { resolveStrategyBadge } from '../../../utils/recommendationStrategies';

interface Props {
  recommendation: Recommendation;
  onPress: () => void;
  onBadgePress: () => void;
}

function spoken({ strategy, title, author, reason }: Recommendation): string {
  const { label } = resolveStrategyBadge(strategy);
  const book = `Recommandation ${label} : ${title} de ${author || 'auteur inconnu'}`;
  return reason ? `${book}. ${reason}` : book;
}

export function RecommendationCard({ recommendation, onPress, onBadgePress }: Props) {
  const { title, author, genre, strategy, reason } = recommendation;
  return (
    <View style={styles.card}>
      {/* Beneath the contents, not around them: the badge is a button, and none may be inside another. */}
      <Touch
        label={spoken(recommendation)}
        onPress={onPress}
        pressedStyle={styles.pressed}
        style={styles.button}
      />
      <View {...a11yHidden} style={styles.shown}>
        <CoverImage
          cover={recommendation}
          accessibilityLabel={`Couverture de ${title}`}
          style={styles.cover}
        />
      </View>
      <View style={styles.middle}>
        <View {...a11yHidden} style={styles.shown}>
          <ShortText lines={2} style={texts.strong}>
            {title}
          </ShortText>
          <View style={styles.facts}>
            {author ? (
              <ShortText lines={1} style={[texts.small, layout.shrink]}>
                {author}
              </ShortText>
            ) : null}
            {genre ? <Text style={styles.genre}>{genre}</Text> : null}
          </View>
        </View>
        <StrategyBadge strategy={strategy} onPress={onBadgePress} />
        {reason ? (
          <View {...a11yHidden} style={styles.shown}>
            <ShortText lines={2} style={styles.reason}>
              {frenchSpacing(reason)}
            </ShortText>
          </View>
        ) : null}
      </View>
      <View style={styles.shown}>
        <Icon name="chevron-right" size={20} color={Colors.textFaint} />
      </View>
    </View>
  );
}

export function RecommendationSkeletonCard() {
  return (
    <View style={styles.card}>
      <SkeletonBlock width={60} height={90} borderRadius={6} />
      <View style={styles.lines}>
        <SkeletonBlock width="80%" height={15} />
        <SkeletonBlock width="40%" height={11} />
        <SkeletonBlock width={70} height={14} borderRadius={7} />
        <SkeletonBlock width="70%" height={11} />
      </View>
      <SkeletonBlock width={20} height={20} borderRadius={10} />
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 110,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  button: { position: 'absolute', inset: 0, borderRadius: Radius.lg },
  pressed: { backgroundColor: Colors.goldBg },
  shown: { pointerEvents: 'none' },
  cover: { width: 60, height: 90, borderRadius: 6 },
  middle: { flex: 1, pointerEvents: 'box-none' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2 },
  genre: {
    paddingHorizontal: 6,
    borderRadius: 4,
    backgroundColor: Colors.bgCardDeep,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 11,
    lineHeight: 18,
  },
  reason: {
    color: Colors.gold,
    ...texts.italic,
    fontSize: 13,
    lineHeight: 18,
  },
  lines: { flex: 1, gap: 10 },
}));
