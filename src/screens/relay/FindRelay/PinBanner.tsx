import { Pressable, Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { a11yBtn } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

/** Offers a member without a position to pin one. */
export function PinBanner({ isSaving, onPress }: { isSaving: boolean; onPress: () => void }) {
  return (
    <Pressable
      {...a11yBtn(
        'Localisation non définie — épingler ma position sur la carte pour voir la distance de chaque relais',
        {
          disabled: isSaving,
          hint: 'Ouvre la carte : déplacez le marqueur ou touchez un point, puis confirmez. La distance de chaque relais sera calculée depuis cette position.',
        },
      )}
      disabled={isSaving}
      onPress={onPress}
      style={({ pressed }) => [styles.banner, pressed && styles.pressed]}
    >
      <Icon name="alert-triangle" size={18} color={Colors.danger} />
      <View style={styles.texts}>
        <Text style={styles.text}>
          Localisation non spécifiée — épinglez votre position pour voir la distance de chaque
          relais.
        </Text>
        {isSaving && <Text style={styles.text}>Enregistrement…</Text>}
      </View>
      <Icon name="map-pin" size={18} color={Colors.danger} />
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    marginHorizontal: Spacing.md,
    marginTop: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.dangerBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.dangerBg,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1 },
  text: { color: Colors.danger, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
