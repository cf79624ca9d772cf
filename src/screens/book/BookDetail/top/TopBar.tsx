/*
 * Holds the way back and the heart that adds the book to the favourites or takes it out. The
 * heart's look and spoken label both follow inWishlist, which the page owns; pressing it just asks
 * the page to toggle.
 */
import { Pressable, View } from 'react-native';

import { useAppNavigation } from '../../../../app/navigation/useAppNavigation';
import { BackButton } from '../../../../components/pages/BackButton';
import { a11yToggle, minHitSlop, minTapStyle } from '../../../../utils/a11y';
import { Icon } from '../../../../components/icons/Icon';
import { useOfflineDisabled } from '../../../../hooks/useOfflineDisabled';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors } from '../../../../theme/tokens';
import type { ShownDetail } from '../BookDetail';

type Props = Pick<ShownDetail, 'book' | 'inWishlist' | 'toggleWishlist' | 'submitting'>;

export function TopBar({ book, inWishlist, toggleWishlist, submitting }: Props) {
  const navigation = useAppNavigation();
  const { isOffline } = useOfflineDisabled();
  // The label names what a press will do, so it changes with the state. Offline it also says why
  // the button does not answer, since the dimming alone cannot be heard.
  const label = inWishlist
    ? `Retirer "${book.title}" des favoris`
    : `Ajouter "${book.title}" aux favoris`;
  return (
    <View style={styles.bar}>
      <BackButton onPress={() => navigation.goBack()} />
      <Pressable
        {...a11yToggle(isOffline ? `${label} (indisponible hors connexion)` : label, inWishlist)}
        disabled={submitting || isOffline}
        hitSlop={minHitSlop}
        onPress={() => void toggleWishlist()}
        style={({ pressed }) => [
          minTapStyle(),
          pressed && styles.pressed,
          isOffline && styles.cutOff,
        ]}
      >
        {inWishlist ? (
          <Icon name="heart" color={Colors.gold} fill={Colors.gold} />
        ) : (
          <Icon name="mci:heart-outline" color={Colors.textMuted} />
        )}
      </Pressable>
    </View>
  );
}

/**
 * Being offline dims the heart; a submission under way disables it too, but leaves its look
 * unchanged.
 */
const styles = themedStyles(() => ({
  // The icons, not the fingers' room around them, stand on the page's margins.
  bar: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: -10 },
  pressed: { opacity: 0.7 },
  cutOff: { opacity: 0.4 },
}));
