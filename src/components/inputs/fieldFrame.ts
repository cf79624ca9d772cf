import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../theme/tokens';

export const fieldFrame = themedStyles(() => ({
  box: {
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgInput,
  },
  /** iPhone browsers zoom into fields with text under 16 px. */
  text: { color: Colors.text, fontFamily: Typography.sans, fontSize: 16 },
}));
