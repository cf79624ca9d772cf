/*
 * Shows a legal text as numbered sections in a card over the dimmed page. The parent owns the
 * visibility: the close button, the system's back action and the screen reader's escape gesture
 * all just call onClose, and the modal stays until visible turns false. Toasts and alerts have
 * their layers mounted again inside, because a native modal lies above the rest of the app and
 * would cover those outside it.
 */
import { Modal, ScrollView, Text, View } from 'react-native';

import { a11yHdr } from '../../../utils/a11y';
import { IconTouchable } from '../../../components/icons/Icon';
import { TeziAlertLayer } from '../../../feedback/TeziAlertLayer';
import { ToastLayer } from '../../../feedback/ToastLayer';
import { useReduceMotion } from '../../../hooks/useReduceMotion';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

export interface LegalText {
  title: string;
  closeLabel: string;
  /**
   * Headings serve as React keys, so they must differ within a text. They carry no number of their
   * own: the modal puts index + 1 before them, so that the first reads "1. …".
   */
  sections: [heading: string, text: string][];
}

interface Props {
  text: LegalText;
  visible: boolean;
  onClose: () => void;
}

export function LegalModal({ text: { title, closeLabel, sections }, visible, onClose }: Props) {
  // Members who ask for less motion see the modal appear without the fade.
  const reduceMotion = useReduceMotion();
  // Touching the dimmed area does nothing, as it has no press handler.
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={reduceMotion ? 'none' : 'fade'}
      visible={visible}
      onRequestClose={onClose}
      aria-label={title}
    >
      <View style={styles.dimmed}>
        <View style={styles.card} onAccessibilityEscape={onClose}>
          <View style={styles.header}>
            <Text style={styles.title} {...a11yHdr()}>
              {title}
            </Text>
            <IconTouchable
              name="x"
              size={22}
              color={Colors.textMuted}
              onPress={onClose}
              accessibilityLabel={closeLabel}
            />
          </View>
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
        </View>
      </View>
      <ToastLayer />
      <TeziAlertLayer />
    </Modal>
  );
}

/**
 * The card grows with its text up to 80% of the height available and 448 in width. Beyond that
 * height the ScrollView shrinks and scrolls, while the header with the close button stays in view.
 */
const styles = themedStyles(() => ({
  dimmed: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: Spacing.md,
    backgroundColor: Colors.bgOverlay,
  },
  card: {
    width: '100%',
    maxWidth: 448,
    maxHeight: '80%',
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingVertical: Spacing.sm,
    paddingLeft: Spacing.md,
    paddingRight: Spacing.xs,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  title: { flex: 1, fontFamily: Typography.serif, fontSize: 18, color: Colors.text },
  body: { gap: Spacing.md, padding: Spacing.md },
  section: { gap: Spacing.xs },
  heading: { fontFamily: Typography.sansBold, fontSize: 14, lineHeight: 20, color: Colors.gold },
  text: { fontFamily: Typography.sans, fontSize: 14, lineHeight: 21, color: Colors.text },
}));
