import { Text, View } from 'react-native';

import type { ExternalBook } from '../../../api/books';
import { CoverImage } from '../../../components/book/CoverImage';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { ShortText } from '../../../components/texts/ShortText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { Match } from './useBibliography';

interface Props {
  work: ExternalBook;
  /** Null when the catalogue does not have the work, undefined when that is not known. */
  match?: Match | null;
  isMatching: boolean;
  onPress: () => void;
}

export function WorkRow({ work, match, isMatching, onPress }: Props) {
  const { title, publishedDate, publishedYear } = work;
  const year = String(publishedDate || publishedYear || '').slice(0, 4);
  const spoken = match ? 'disponible sur Tezi Varandel' : 'non disponible';
  return (
    <Touch
      label={match === undefined ? title : `${title} — ${spoken}`}
      onPress={onPress}
      style={styles.row}
    >
      <CoverImage
        cover={{
          cover_external: match?.coverExternal || (match?.coverUrl ? null : work.coverExternal),
          cover_url: match?.coverUrl || work.coverUrl,
        }}
        iconSize={16}
        accessibilityLabel={`Couverture de ${title}`}
        style={styles.cover}
      />
      <View style={layout.lines}>
        <ShortText lines={2} style={texts.strong}>
          {title}
        </ShortText>
        {year ? <Text style={texts.fine}>{year}</Text> : null}
      </View>
      {match === undefined ? (
        isMatching && <SkeletonBlock width={64} height={24} borderRadius={12} />
      ) : (
        <Mark isHere={match !== null} />
      )}
    </Touch>
  );
}

function Mark({ isHere }: { isHere: boolean }) {
  const color = isHere ? Colors.green : Colors.textFaint;
  return (
    <View style={[styles.pill, isHere && styles.herePill]}>
      <Icon name={isHere ? 'check-circle' : 'circle'} size={10} color={color} />
      <Text style={[styles.mark, { color }, isHere && styles.hereMark]}>
        {isHere ? 'Tezi' : 'Non dispo'}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: Spacing.sm,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  cover: { width: 40, height: 60, borderRadius: 4, backgroundColor: Colors.bgCardDeep },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: Radius.full,
    backgroundColor: Colors.borderFaint,
  },
  herePill: { backgroundColor: Colors.greenBg },
  mark: { fontFamily: Typography.sans, fontSize: 11 },
  hereMark: { fontFamily: Typography.sansBold },
}));
