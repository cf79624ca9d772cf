import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';

import { IconTouchable } from '../../../components/icons/Icon';
import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

interface Props {
  visible: boolean;
  title: string;
  cardLabel: string;
  /** Without `close`, only the buttons in the card close the dialog. */
  close?: { label: string; onPress: () => void };
  onClosed: () => void;
  children: ReactNode;
}

export function GreetingDialog({ visible, title, cardLabel, close, onClosed, children }: Props) {
  return (
    <CenteredDialog
      visible={visible}
      label={title}
      cardLabel={cardLabel}
      onClose={close?.onPress}
      onClosed={onClosed}
      style={styles.card}
    >
      <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        {children}
      </ScrollView>
      {close && (
        <IconTouchable
          name="x"
          size={20}
          color={Colors.textMuted}
          onPress={close.onPress}
          style={styles.close}
          accessibilityLabel={close.label}
        />
      )}
    </CenteredDialog>
  );
}

const styles = themedStyles(() => ({
  card: { borderWidth: 1, borderColor: Colors.gold, borderRadius: Radius.xl },
  scroll: { flexGrow: 0 },
  content: { padding: Spacing.lg, paddingHorizontal: 20 },
  close: { position: 'absolute', top: Spacing.xs, right: Spacing.xs },
}));
