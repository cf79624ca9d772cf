import { Text, View } from 'react-native';

import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  title: string;
  text: string;
  hint?: string;
}

export function StepIntro({ title, text, hint }: Props) {
  return (
    <View style={styles.intro}>
      <Text style={styles.title} {...a11yHdr(2)}>
        {title}
      </Text>
      <Text style={styles.text}>{text}</Text>
      {hint && <Text style={styles.hint}>{hint}</Text>}
    </View>
  );
}

const styles = themedStyles(() => ({
  intro: { gap: Spacing.sm },
  title: { fontFamily: Typography.serif, fontSize: 22, color: Colors.text },
  text: { fontFamily: Typography.sans, fontSize: 14, lineHeight: 21, color: Colors.textMuted },
  hint: { fontFamily: Typography.sans, fontSize: 12, lineHeight: 18, color: Colors.textMuted },
}));
