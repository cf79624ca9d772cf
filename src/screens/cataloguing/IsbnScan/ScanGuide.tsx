import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Viewfinder } from '../../../components/camera/Viewfinder';
import { a11yBtn, MIN_TAP_SIZE } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing, Typography } from '../../../theme/tokens';
import { CAMERA_GOLD, CAMERA_TEXT } from './cameraColors';

/** Shows where to hold the barcode, and the way on without the camera. */
export function ScanGuide({ onType }: { onType: () => void }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <Viewfinder
      width={280}
      height={168}
      color={CAMERA_GOLD}
      inside={<View style={styles.line} />}
    >
      <View style={[styles.below, { paddingBottom: Spacing.md + bottom }]}>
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
    </Viewfinder>
  );
}

const styles = themedStyles(() => ({
  line: { height: 1, marginHorizontal: Spacing.md, backgroundColor: CAMERA_GOLD },
  below: {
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
