import { Text, View } from 'react-native';

import { useTimed } from '../../../hooks/useTimed';
import { a11yHidden } from '../../../platform/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Typography } from '../../../theme/tokens';

const NEW_FOR_MS = 30 * 3600 * 1000;

function isNew(createdAt: string | null | undefined, now: number): boolean {
  const age = now - Date.parse(createdAt ?? '');
  return age > 0 && age < NEW_FOR_MS;
}

/** Lies across a card's upper right corner: the card needs `overflow: 'hidden'`. */
export const NewRibbon = ({ createdAt }: { createdAt?: string | null }) =>
  useTimed((now) => isNew(createdAt, now)) ? (
    <View {...a11yHidden} style={styles.band}>
      <Text allowFontScaling={false} style={styles.text}>
        NEW
      </Text>
    </View>
  ) : null;

const styles = themedStyles(() => ({
  band: {
    position: 'absolute',
    top: 8,
    right: -26,
    alignItems: 'center',
    width: 90,
    paddingVertical: 2,
    backgroundColor: '#dc2626',
    transform: [{ rotate: '35deg' }],
  },
  text: { color: '#fff', fontFamily: Typography.sansBold, fontSize: 9 },
}));
