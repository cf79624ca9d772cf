import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { BottomSheet, type SheetProps } from '../../../components/sheets/BottomSheet';
import { layout, texts } from '../../../theme/texts';
import { Colors } from '../../../theme/tokens';

interface Props extends Pick<SheetProps, 'visible' | 'onClose' | 'onClosed'> {
  title: string;
  bookTitle?: string;
  /** Holds the buttons, which stay in sight when the body is too long for a small phone. */
  footer: ReactNode;
  children: ReactNode;
}

/** The look of this page's sheets: as tall as their body. */
export const PageSheet = ({ bookTitle, children, ...sheet }: Props) => (
  <BottomSheet {...sheet} maxHeight="90%" closeLabel="Fermer">
    <BookLine title={bookTitle} />
    {children}
  </BottomSheet>
);

export const BookLine = ({ title }: { title?: string }) =>
  title ? (
    <View style={layout.row}>
      <Icon name="book-open" size={16} color={Colors.textMuted} />
      <Text style={[texts.medium, layout.fill, { color: Colors.textMuted }]}>{title}</Text>
    </View>
  ) : null;
