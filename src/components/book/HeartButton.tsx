import { View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

interface Props {
  title: string;
  isWished: boolean;
  onPress: () => void;
}

export function HeartButton({ title, isWished, onPress }: Props) {
  return (
    <Touch
      label={isWished ? `Retirer ${title} de la wishlist` : `Ajouter ${title} à la wishlist`}
      onPress={onPress}
      style={styles.button}
    >
      <View style={[styles.disc, isWished && styles.wished]}>
        {isWished ? (
          <Icon name="heart" size={16} color={Colors.red} fill={Colors.red} />
        ) : (
          <Icon name="mci:heart-outline" size={16} color={Colors.textInverse} />
        )}
      </View>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  // The touch area, larger than the disc: browsers ignore `hitSlop`.
  button: {
    position: 'absolute',
    top: -2,
    right: -2,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  disc: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: 'rgba(0,0,0,0.35)',
  },
  wished: { backgroundColor: Colors.bgCard },
}));
