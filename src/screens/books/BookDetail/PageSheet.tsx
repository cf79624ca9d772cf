import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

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

/** Room for the home bar on phones that do not report its height. */
const USUAL_INSET = 34;

/** The look of this page's sheets: as tall as their body, which ends in a button that closes them. */
export function PageSheet({ bookTitle, children, ...sheet }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheet
      {...sheet}
      maxHeight="90%"
      showCloseBtn={false}
      bodyStyle={{ paddingBottom: 40 + (bottom || USUAL_INSET) }}
    >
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
