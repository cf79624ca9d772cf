import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { Layer } from '../../../components/sheets/Layer';
import { LayerPage } from '../../../components/sheets/LayerPage';
import { OneLineText } from '../../../platform/OneLineText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { a11yBtn, a11yHdr, minHitSlop, minTapStyle } from '../../../utils/a11y';

interface Props {
  visible: boolean;
  title: string;
  onClose: () => void;
  /** Shows a way out in the header, named so. */
  closeLabel?: string;
  /** Stays under the page. */
  footer: ReactNode;
  children: ReactNode;
}

/** A page of its own over the screen. */
export const FullPageSheet = ({ visible, title, onClose, closeLabel, footer, children }: Props) => (
  <Layer opaque visible={visible} animation="slide" label={title} onClose={onClose}>
    <LayerPage
      footer={footer}
      onClose={onClose}
      header={
        <View style={styles.header}>
          <View style={styles.side}>
            {closeLabel ? (
              <Pressable
                {...a11yBtn(closeLabel)}
                hitSlop={minHitSlop}
                onPress={onClose}
                style={({ pressed }) => [minTapStyle(styles.close), pressed && styles.pressed]}
              >
                <Icon name="x" size={18} color={Colors.gold} />
                <Text style={texts.link}>{closeLabel}</Text>
              </Pressable>
            ) : null}
          </View>
          <View {...a11yHdr()} style={styles.room}>
            <OneLineText maxFontSizeMultiplier={1.4} style={[texts.title, styles.title]}>
              {title}
            </OneLineText>
          </View>
          <View style={styles.side} />
        </View>
      }
    >
      {children}
    </LayerPage>
  </Layer>
);

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingHorizontal: Spacing.sm,
  },
  // As wide as the way out on both sides, so that the title stands in the middle.
  side: { minWidth: 88, alignItems: 'flex-start' },
  close: { flexDirection: 'row', gap: 4, paddingHorizontal: Spacing.xs },
  pressed: { opacity: 0.7 },
  room: { flex: 1 },
  title: { textAlign: 'center' },
}));
