import { ScrollView, Text, View } from 'react-native';

import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { DialogHeader } from '../../../components/sheets/DialogHeader';
import { a11yHdr } from '../../../platform/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

export interface LegalText {
  title: string;
  closeLabel: string;
  sections: [heading: string, text: string][];
}

interface Props {
  text: LegalText;
  visible: boolean;
  onClose: () => void;
}

export function LegalModal({ text: { title, closeLabel, sections }, visible, onClose }: Props) {
  return (
    <CenteredDialog visible={visible} onClose={onClose} label={title} style={styles.card}>
      <DialogHeader title={title} closeLabel={closeLabel} onClose={onClose} style={styles.header} />
      <ScrollView contentContainerStyle={styles.body}>
        {sections.map(([heading, text], index) => (
          <View key={heading} style={styles.section}>
            <Text style={styles.heading} {...a11yHdr(2)}>
              {index + 1}. {heading}
            </Text>
            <Text style={styles.text}>{text}</Text>
          </View>
        ))}
      </ScrollView>
    </CenteredDialog>
  );
}

const styles = themedStyles(() => ({
  card: { maxWidth: 448, maxHeight: '80%', borderWidth: 1, borderColor: Colors.border },
  header: {
    paddingVertical: Spacing.sm,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  body: { gap: Spacing.md, padding: Spacing.md },
  section: { gap: Spacing.xs },
  heading: { fontFamily: Typography.sansBold, fontSize: 14, lineHeight: 20, color: Colors.gold },
  text: { fontFamily: Typography.sans, fontSize: 14, lineHeight: 21, color: Colors.text },
}));
