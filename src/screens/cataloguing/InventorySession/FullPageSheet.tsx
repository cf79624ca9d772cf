import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Layer } from '../../../components/sheets/Layer';
import { LayerPage } from '../../../components/sheets/LayerPage';
import { a11yHdr, minHitSlop } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface Props {
  visible: boolean;
  title: string;
  onClose: () => void;
  /** Adds a button to the header that closes the sheet. */
  closeLabel?: string;
  footer: ReactNode;
  children: ReactNode;
}

export const FullPageSheet = ({ visible, title, onClose, closeLabel, footer, children }: Props) => (
  <Layer opaque visible={visible} animation="slide" label={title} onClose={onClose}>
    <LayerPage
      footer={footer}
      header={
        <View style={styles.header}>
          <View style={styles.side}>
            {closeLabel ? (
              <Touch
                label={closeLabel}
                hitSlop={minHitSlop}
                onPress={onClose}
                style={[layout.tap, styles.close]}
              >
                <Icon name="x" size={18} color={Colors.gold} />
                <Text style={texts.link}>{closeLabel}</Text>
              </Touch>
            ) : null}
          </View>
          <View {...a11yHdr()} style={layout.fill}>
            <OneLineText maxFontSizeMultiplier={1.4} style={[texts.title, texts.centred]}>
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
  // As wide on both sides, so that the title stands in the middle.
  side: { minWidth: 88, alignItems: 'flex-start' },
  close: { flexDirection: 'row', gap: 4, paddingHorizontal: Spacing.xs },
}));
