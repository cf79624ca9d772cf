/*
 * Lays out the top of a relay's card: picture on the left, then the name on one line above the
 * badges, with an optional distance badge at the end of that row.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { StatusBadge } from '../../../components/notices/StatusBadge';
import { a11yHdr } from '../../../utils/a11y';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

interface Props {
  picture: ReactNode;
  name: string;
  /** What kind of relay it is. */
  badges: ReactNode;
  /**
   * Already formatted for display; pass an empty string when no distance is known, and the badge
   * is omitted.
   */
  distance: string;
}

/** The first lines of a relay's card. */
export function RelayHeading({ picture, name, badges, distance }: Props) {
  return (
    <View style={styles.row}>
      {picture}
      <View style={styles.texts}>
        <View {...a11yHdr(2)}>
          <OneLineText style={styles.name}>{name}</OneLineText>
        </View>
        <View style={styles.badges}>
          {badges}
          {distance ? (
            <StatusBadge
              icon="navigation"
              label={distance}
              variant="gold"
              style={styles.distance}
            />
          ) : null}
        </View>
      </View>
    </View>
  );
}

/**
 * The texts column takes the width left by the picture, which gives the one-line name a bound to
 * be cut at. The automatic margin on distance separates it from the kind badges.
 */
const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  name: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 20 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  distance: { marginLeft: 'auto' },
}));
