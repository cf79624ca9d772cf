import { Text } from 'react-native';

import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

export const ResendButton = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Touch
    label={`Renvoyer le message : ${text}`}
    hitSlop={{ top: 8, bottom: 8 }}
    onPress={onPress}
    style={styles.button}
  >
    <Icon name="refresh-cw" size={12} color={Colors.danger} />
    <Text style={[texts.fine, texts.bold, { color: Colors.danger }]}>Renvoyer</Text>
  </Touch>
);

const styles = themedStyles(() => ({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: Spacing.xs,
    minHeight: 28,
    paddingHorizontal: Spacing.sm,
    borderRadius: Radius.full,
    backgroundColor: Colors.dangerBg,
  },
}));
