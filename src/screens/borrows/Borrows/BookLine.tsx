import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { CoverImage } from '../../../components/book/CoverImage';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';

interface Props {
  title: string;
  author?: string;
  coverUrl?: string | null;
  coverExternal?: string | null;
  /** Under the names. */
  children?: ReactNode;
  /** Beside them. */
  end?: ReactNode;
}

/** The book that a card is about. */
export function BookLine({ title, author, coverUrl, coverExternal, children, end }: Props) {
  return (
    <View style={styles.row}>
      <CoverImage
        coverUrl={coverUrl}
        coverExternal={coverExternal}
        iconSize={20}
        accessibilityLabel={`Couverture de ${title}`}
        style={styles.cover}
      />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {author ? <Text style={styles.author}>{author}</Text> : null}
        {children}
      </View>
      {end}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 12 },
  cover: { width: 52, height: 72, borderRadius: Radius.sm },
  texts: { flex: 1, gap: 2 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 16, lineHeight: 22 },
  author: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
