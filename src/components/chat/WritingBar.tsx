import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Spinner } from '../../platform/views/Spinner';
import type { IconName } from '../../theme/iconName';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

interface Action {
  isBusy: boolean;
  isBlocked: boolean;
  isFaint: boolean;
  onPress: () => void;
}

interface Props {
  picture: Action & { icon: IconName };
  send: Action & { label: string; isEmpty?: boolean };
  children: ReactNode;
}

export const WritingBar = ({ picture, send, children }: Props) => (
  <View style={styles.bar}>
    <Touch
      label="Joindre une image"
      aria-busy={picture.isBusy}
      disabled={picture.isBlocked}
      onPress={picture.onPress}
      style={[layout.tap, styles.picture, picture.isFaint && styles.faint]}
    >
      {picture.isBusy ? <Spinner /> : <Icon name={picture.icon} size={20} />}
    </Touch>
    {children}
    <Touch
      label={send.isBusy ? 'Envoi en cours…' : send.label}
      aria-busy={send.isBusy}
      disabled={send.isBlocked}
      onPress={send.onPress}
      style={[layout.tap, styles.send, send.isEmpty && styles.empty, send.isFaint && styles.faint]}
    >
      {send.isBusy ? (
        <Text style={[texts.strong, { color: Colors.textInverse }]}>…</Text>
      ) : (
        <Icon name="send" size={18} color={send.isEmpty ? Colors.textMuted : Colors.textInverse} />
      )}
    </Touch>
  </View>
);

const styles = themedStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: Spacing.sm,
    paddingVertical: Spacing.sm,
    paddingHorizontal: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
    backgroundColor: Colors.bg,
  },
  picture: { borderWidth: 1, borderColor: Colors.goldBorder, borderRadius: Radius.full },
  send: { borderRadius: Radius.full, backgroundColor: Colors.gold },
  empty: { backgroundColor: Colors.borderFaint },
  faint: { opacity: 0.4 },
}));
