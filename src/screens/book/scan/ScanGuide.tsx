import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { a11yBtn, MIN_TAP_SIZE } from '../../../feedback/a11y';
import { Icon } from '../../../feedback/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing, Typography } from '../../../theme/tokens';
import { CAMERA_DIM, CAMERA_GOLD, CAMERA_TEXT } from './cameraColors';

/** Shows where to hold the barcode. It only guides: codes are read anywhere in the picture. */
export function ScanGuide({ onType }: { onType: () => void }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.guide}>
      <View style={[styles.dim, styles.above]} />
      <View style={styles.middle}>
        <View style={styles.dim} />
        <View style={styles.window}>
          <View style={[styles.corner, { left: 0, top: 0, borderLeftWidth: 3, borderTopWidth: 3 }]} />
          <View style={[styles.corner, { right: 0, top: 0, borderRightWidth: 3, borderTopWidth: 3 }]} />
          <View style={[styles.corner, { left: 0, bottom: 0, borderLeftWidth: 3, borderBottomWidth: 3 }]} />
          <View style={[styles.corner, { right: 0, bottom: 0, borderRightWidth: 3, borderBottomWidth: 3 }]} />
          <View style={styles.line} />
        </View>
        <View style={styles.dim} />
      </View>
      <View style={[styles.dim, styles.below, { paddingBottom: Spacing.md + bottom }]}>
        <Text style={styles.hint}>
          {"Alignez le code-barres du livre dans le cadre\n(généralement au dos, près de l'ISBN-13)"}
        </Text>
        <Pressable
          {...a11yBtn("Saisir l'ISBN manuellement")}
          onPress={onType}
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        >
          <Icon name="edit-3" size={16} color={CAMERA_GOLD} />
          <Text style={styles.buttonText}>{"Saisir l'ISBN manuellement"}</Text>
        </Pressable>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  guide: { position: 'absolute', inset: 0 },
  dim: { flex: 1, backgroundColor: CAMERA_DIM },
  above: { flexGrow: 2 },
  middle: { flexDirection: 'row', height: 168 },
  window: { width: 280, height: 168, justifyContent: 'center' },
  corner: { position: 'absolute', width: 28, height: 28, borderColor: CAMERA_GOLD },
  line: { height: 1, marginHorizontal: Spacing.md, backgroundColor: CAMERA_GOLD },
  below: {
    flexGrow: 3,
    alignItems: 'center',
    gap: Spacing.lg,
    paddingHorizontal: Spacing.sm,
    paddingTop: Spacing.lg,
  },
  hint: {
    color: CAMERA_TEXT,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 21,
    textAlign: 'center',
  },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: Spacing.md,
    borderWidth: 1,
    borderColor: CAMERA_GOLD,
    borderRadius: Radius.full,
  },
  pressed: { opacity: 0.7 },
  buttonText: { color: CAMERA_GOLD, fontFamily: Typography.sansMedium, fontSize: 14 },
}));
