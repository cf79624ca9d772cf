import { Text, View } from 'react-native';

import { Icon, IconTouchable } from '../../../../components/icons/Icon';
import type { Translate } from '../../../../i18n/createTranslate';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';
import { genreIcon, genreLabel } from './options';

interface Props {
  genre: string;
  onClose: () => void;
  t: Translate;
}

/** Tells a member whom another page has sent here why only one genre shows. */
export function GenreBanner({ genre, onClose, t }: Props) {
  const label = genreLabel(t, genre);
  return (
    <View style={styles.banner}>
      <View
        accessible
        accessibilityRole="summary"
        accessibilityLabel={`Catalogue filtré par le genre ${label}. Tapez sur la croix pour retirer le filtre.`}
        style={styles.notice}
      >
        <Icon name={genreIcon(genre)} size={16} color={Colors.gold} />
        <Text style={styles.text}>Filtré par : {label}</Text>
      </View>
      <IconTouchable
        name="x"
        size={18}
        accessibilityLabel={`Retirer le filtre genre ${label}`}
        onPress={onClose}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: Spacing.sm,
    marginHorizontal: Spacing.md,
    paddingLeft: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  notice: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  text: { flex: 1, color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 13 },
}));
