import { Fragment } from 'react';
import { Text, View } from 'react-native';

import { a11yImg } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

/** Three numbered dots joined by lines, gold as far as the person has come. */
export function StepNumbers({ current }: { current: 1 | 2 | 3 }) {
  return (
    <View style={styles.row} {...a11yImg(`Étape ${current} sur 3`)}>
      {[1, 2, 3].map((step) => (
        <Fragment key={step}>
          {step > 1 && <View style={[styles.line, current >= step && styles.reached]} />}
          <View style={[styles.dot, current >= step && styles.reached]}>
            <Text
              maxFontSizeMultiplier={1}
              style={[styles.number, current >= step && styles.numberReached]}
            >
              {step}
            </Text>
          </View>
        </Fragment>
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    marginBottom: Spacing.md,
  },
  line: { width: 40, height: 2, backgroundColor: Colors.border },
  dot: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    alignItems: 'center',
    justifyContent: 'center',
  },
  reached: { backgroundColor: Colors.gold },
  number: { fontFamily: Typography.sansBold, fontSize: 14, color: Colors.textMuted },
  numberReached: { color: Colors.textInverse },
}));
