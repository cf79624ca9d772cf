import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../theme/tokens';

/** What every box to fill in looks like, for `field: { ...fieldFrame.box, minHeight: 48 }`. */
export const fieldFrame = themedStyles(() => ({
  box: {
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgInput,
  },
  /** At 16 points and above, an iPhone's browser does not zoom into the field. */
  text: { color: Colors.text, fontFamily: Typography.sans, fontSize: 16 },
}));
