import { Text, View } from 'react-native';

import type { SearchMiss } from '../../../api/searchMisses';
import { CoverImage } from '../../../components/book/CoverImage';
import { TitleAndAuthor } from '../../../components/book/TitleAndAuthor';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { useTimed } from '../../../hooks/useTimed';
import { minHitSlop } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { timeAgo } from '../../../utils/timeAgo';
import { editionOf, isRequested, shownTitle, spokenName } from './missTexts';

interface Props {
  miss: SearchMiss;
  isRemoving: boolean;
  isConverting: boolean;
  onRemove: () => void;
  onSearch: () => void;
  onConvert: () => void;
}

/** A search that found nothing, or the book of an online library that the member has added for it. */
export function MissCard({ miss, isRemoving, isConverting, onRemove, onSearch, onConvert }: Props) {
  const name = spokenName(miss);
  const requested = isRequested(miss);
  return (
    <Card style={styles.card}>
      <View style={styles.upper}>
        <CoverImage
          cover={miss}
          accessibilityLabel={`Couverture de ${shownTitle(miss)}`}
          style={styles.cover}
        />
        <Description miss={miss} />
        <Touch
          label={`Supprimer ${name} de la wishlist`}
          hitSlop={minHitSlop}
          disabled={isRemoving}
          onPress={onRemove}
          style={[layout.tap, styles.remove, isRemoving && styles.removing]}
        >
          {isRemoving ? (
            <Spinner color={Colors.red} />
          ) : (
            <Icon name="trash-2" size={18} color={Colors.red} />
          )}
        </Touch>
      </View>
      <View style={layout.columns}>
        <Button
          size="card"
          look="outline"
          icon="rotate-ccw"
          label="Rechercher"
          accessibilityLabel={`Rechercher à nouveau ${name} dans le catalogue`}
          onPress={onSearch}
          style={[styles.action, requested && styles.dimmed]}
        />
        <Button
          size="card"
          isOneLine
          icon={requested ? 'check' : 'send'}
          label={requested ? 'Demande envoyée' : 'Demander catalogage'}
          accessibilityLabel={
            requested
              ? `Demande de catalogage déjà envoyée pour ${name}`
              : isConverting
                ? `Envoi de la demande de catalogage pour ${name} en cours`
                : `Demander le catalogage de ${name}`
          }
          look={requested ? 'done' : 'gold'}
          disabled={requested}
          loading={isConverting}
          onPress={onConvert}
          style={styles.action}
        />
      </View>
    </Card>
  );
}

function Description({ miss }: { miss: SearchMiss }) {
  const { query, title, author, description } = miss;
  const edition = editionOf(miss);
  const added = useTimed((now) => timeAgo(miss.created_at, now, 'wish'));
  return (
    <View style={styles.texts}>
      <TitleAndAuthor title={shownTitle(miss)} author={author} />
      {edition ? (
        <ShortText lines={1} style={[texts.small, texts.italic]}>
          {edition}
        </ShortText>
      ) : null}
      {description ? (
        <ShortText lines={2} style={texts.small}>
          {description}
        </ShortText>
      ) : null}
      {title && query && title !== query ? (
        <ShortText lines={1} style={[texts.small, texts.italic]}>
          Recherche : « {query} »
        </ShortText>
      ) : null}
      {isRequested(miss) && (
        <StatusBadge
          icon="clock"
          label="En attente de validation"
          variant="gold"
          style={styles.badge}
        />
      )}
      <Text style={styles.date}>Ajouté {added}</Text>
    </View>
  );
}

export function MissSkeletonCard() {
  return (
    <Card style={styles.skeletonCard}>
      <SkeletonBlock width={60} height={90} borderRadius={6} />
      <View style={styles.skeletonTexts}>
        <SkeletonBlock width="80%" height={15} />
        <SkeletonBlock width="40%" height={11} />
        <SkeletonBlock width="60%" height={11} />
      </View>
      <SkeletonBlock width={36} height={36} borderRadius={18} />
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0, padding: 12 },
  upper: { flexDirection: 'row', gap: 12 },
  cover: { width: 60, height: 90, borderRadius: 6 },
  texts: { flex: 1, gap: 3 },
  date: { color: Colors.textFaint, fontFamily: Typography.sans, fontSize: 11, lineHeight: 16 },
  badge: { marginVertical: 2 },
  // The tap area reaches into the card's padding, so that the icon is level with the title.
  remove: { alignSelf: 'flex-start', marginTop: -12, marginRight: -12 },
  removing: { opacity: 0.4 },
  // The longer label just fits on a narrow phone.
  action: { flexGrow: 1, flexShrink: 1, paddingHorizontal: Spacing.sm },
  dimmed: { opacity: 0.7 },
  skeletonCard: { flexDirection: 'row', gap: 12, marginBottom: 0, padding: 12 },
  skeletonTexts: { flex: 1, gap: 9, paddingVertical: 3 },
}));
