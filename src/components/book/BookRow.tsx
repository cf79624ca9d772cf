import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { Icon } from '../icons/Icon';
import { Card } from '../lists/Card';
import { CoverImage } from './CoverImage';
import { TitleAndAuthor } from './TitleAndAuthor';

interface Props {
  title: string;
  author?: string | null;
  coverExternal?: string | null;
  coverUrl?: string | null;
  coverStyle: StyleProp<ViewStyle>;
  accessibilityLabel: string;
  onPress: () => void;
  children: ReactNode;
}

export function BookRow({
  title,
  author,
  coverExternal,
  coverUrl,
  coverStyle,
  accessibilityLabel,
  onPress,
  children,
}: Props) {
  return (
    <Card onPress={onPress} accessibilityLabel={accessibilityLabel} style={styles.row}>
      <CoverImage
        cover={{ cover_external: coverExternal, cover_url: coverUrl }}
        iconSize={24}
        accessibilityLabel={`Couverture de ${title}`}
        style={coverStyle}
      />
      <View style={styles.texts}>
        <TitleAndAuthor title={title} author={author} />
        {children}
      </View>
      <Icon name="chevron-right" size={18} color={Colors.textFaint} />
    </Card>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 3 },
}));
