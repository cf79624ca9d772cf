import { useEffect, useState } from 'react';
import { Text } from 'react-native';

import { a11yLive } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { useSocket } from '../../../session/SocketProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

const SHOWN_FOR_MS = 3000;

export function TypingLine({ salon }: { salon: string }) {
  const { user } = useAuth();
  const { onSalonTyping, onSalonStopTyping } = useSocket();
  const [names, setNames] = useState<string[]>([]);
  const own = user?.uuid;

  useEffect(() => {
    const timers = new Map<string, ReturnType<typeof setTimeout>>();
    const remove = (name?: string) => setNames((all) => all.filter((each) => each !== name));
    const endings = [
      onSalonTyping(({ salonUuid, fromUserUuid, fromUserName: name = "Quelqu'un" }) => {
        if (salonUuid !== salon || fromUserUuid === own) return;
        setNames((all) => (all.includes(name) ? all : [...all, name]));
        clearTimeout(timers.get(name));
        const timer = setTimeout(() => remove(name), SHOWN_FOR_MS);
        timers.set(name, timer);
      }),
      onSalonStopTyping(({ salonUuid, fromUserName }) => {
        if (salonUuid === salon) remove(fromUserName);
      }),
    ];
    return () => {
      endings.forEach((end) => end());
      timers.forEach(clearTimeout);
    };
  }, [salon, own, onSalonTyping, onSalonStopTyping]);

  if (names.length === 0) return null;
  return (
    <Text {...a11yLive()} style={[texts.small, styles.line]}>
      {names.join(', ')} {names.length > 1 ? 'écrivent…' : 'écrit…'}
    </Text>
  );
}

const styles = themedStyles(() => ({
  line: { paddingVertical: Spacing.xs, paddingHorizontal: Spacing.md, ...texts.italic },
}));
