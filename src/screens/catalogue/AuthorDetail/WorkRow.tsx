import { Pressable, Text, View } from 'react-native';

import type { ExternalBook } from '../../../api/books';
import { CoverImage } from '../../../components/book/CoverImage';
import { a11yBtn } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { Match } from './useBibliography';

interface Props {
  work: ExternalBook;
  match?: Match;
  onPress: () => void;
}

export function WorkRow({ work, match, onPress }: Props) {
  const { title, coverUrl, publishedDate } = work;
  const isHere = !!match?.uuid;
  const color = isHere ? Colors.green : Colors.textFaint;
  return (
    <Pressable
      {...a11yBtn(`${title} — ${isHere ? 'disponible sur Tezi Varandel' : 'non disponible'}`)}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <CoverImage
        coverExternal={match?.coverExternal}
        coverUrl={match?.coverUrl || coverUrl}
        iconSize={16}
        accessibilityLabel={`Couverture de ${title}`}
        style={styles.cover}
      />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {publishedDate ? <Text style={styles.year}>{publishedDate.slice(0, 4)}</Text> : null}
      </View>
      <View style={[styles.pill, isHere && styles.herePill]}>
        <Icon name={isHere ? 'check-circle' : 'circle'} size={10} color={color} />
        <Text style={[styles.mark, { color }, isHere && styles.hereMark]}>
          {isHere ? 'Tezi' : 'Non dispo'}
        </Text>
      </View>
    </Pressable>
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
  pressed: { opacity: 0.6 },
  cover: { width: 40, height: 60, borderRadius: 4, backgroundColor: Colors.bgCardDeep },
  texts: { flex: 1, gap: 2 },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 20 },
  year: { color: Colors.textFaint, fontFamily: Typography.sans, fontSize: 11 },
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
