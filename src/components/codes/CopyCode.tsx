import { setStringAsync } from 'expo-clipboard';
import { useState } from 'react';

import { useToast } from '../../feedback/useToast';
import { haptic } from '../../utils/haptic';
import { OutlineButton } from '../buttons/OutlineButton';

interface Props {
  code: string;
  label: string;
  accessibilityLabel: string;
  toast?: string;
}

export function CopyCode({ code, toast, ...button }: Props) {
  const { showToast } = useToast();
  const [copied, setCopied] = useState<string | null>(null);
  const copy = async () => {
    if (!(await setStringAsync(code).catch(() => false))) {
      return showToast('Copie impossible : notez le code.', 'error');
    }
    setCopied(code);
    void haptic('success');
    if (toast) showToast(toast);
  };
  return (
    <OutlineButton
      icon={copied === code ? 'check' : 'copy'}
      onPress={copy}
      style={wide}
      {...button}
    />
  );
}

const wide = { alignSelf: 'stretch' } as const;
