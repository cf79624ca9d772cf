import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { layout, texts } from '../../../theme/texts';
import { Colors } from '../../../theme/tokens';

interface Props {
  visible: boolean;
  title: string;
  bookTitle?: string;
  onClose: () => void;
  onClosed?: () => void;
  children: ReactNode;
}

/** The look of this page's sheets: as tall as their body, which ends in a button that closes them. */
export function PageSheet({ bookTitle, children, ...sheet }: Props) {
  return (
    <BottomSheet {...sheet} maxHeight="90%" showCloseBtn={false} spaceBelow={40}>
      {bookTitle ? (
        <View style={layout.row}>
          <Icon name="book-open" size={16} color={Colors.textMuted} />
          <Text style={[texts.medium, layout.fill, { color: Colors.textMuted }]}>{bookTitle}</Text>
        </View>
      ) : null}
      {children}
    </BottomSheet>
  );
}
