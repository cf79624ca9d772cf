import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { CoverImage } from '../../../components/book/CoverImage';
import { ShortText } from '../../../components/texts/ShortText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';

interface Props {
  book: { cover_url?: string | null; cover_external?: string | null };
  title: string;
  author?: string;
  children?: ReactNode;
  end?: ReactNode;
}

export function CardBook({ book, title, author, children, end }: Props) {
  return (
    <View style={styles.row}>
      <CoverImage
        cover={book}
        iconSize={20}
        accessibilityLabel={`Couverture de ${title}`}
        style={styles.cover}
      />
      <View style={layout.lines}>
        <ShortText lines={2} style={texts.heading}>
          {title}
        </ShortText>
        {author ? <Text style={texts.small}>{author}</Text> : null}
        {children}
      </View>
      {end}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 12 },
  cover: { width: 52, height: 72, borderRadius: Radius.sm },
}));
