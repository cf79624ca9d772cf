import { Pressable, Text, View } from 'react-native';

import { a11yBtn, minHitSlop, minTapStyle } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

export function PositionBanner({ onOpenProfile }: { onOpenProfile: () => void }) {
  return (
    <View style={styles.banner}>
      <Icon name="info" size={18} color={Colors.info} />
      <Text style={styles.text}>
        Position inconnue — épinglez votre position dans votre profil pour des résultats précis.
      </Text>
      <Pressable
        {...a11yBtn('Aller à mon profil')}
        hitSlop={minHitSlop}
        onPress={onOpenProfile}
        style={({ pressed }) => [minTapStyle(), pressed && styles.pressed]}
      >
        <Text style={styles.link}>Profil</Text>
      </Pressable>
    </View>
  );
}

const styles = themedStyles(() => ({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    marginHorizontal: Spacing.md,
    marginBottom: Spacing.sm,
    paddingHorizontal: 12,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.infoBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.infoBg,
  },
  text: {
    flex: 1,
    color: Colors.info,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
  },
  link: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 13 },
  pressed: { opacity: 0.6 },
}));
