import { useEffect, useState, type ReactNode } from 'react';
import { Keyboard } from 'react-native';

import { PageButton } from '../../../components/buttons/PageButton';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';

interface Props {
  /** The chosen receiver. */
  name?: string;
  onGenerate: () => void;
  submitting: boolean;
  /** Above the button, as long as no keyboard takes the room from the relays. */
  children?: ReactNode;
}

export function ReturnFooter({ name, onGenerate, submitting, children }: Props) {
  const { t } = useLanguage();
  const isTyping = useKeyboardShown();
  const label = t(name ? 'borrows.return_sheet_generate' : 'borrows.return_sheet_generate_none');
  return (
    <>
      {!isTyping && children}
      <PageButton
        icon={name ? 'qr-code' : 'map-pin'}
        look={name ? 'primary' : 'outline'}
        label={label}
        busyLabel={t('borrows.return_sheet_generating')}
        accessibilityLabel={name ? `${label} — ${name}` : label}
        accessibilityHint={t('borrows.return_sheet_generate_hint')}
        disabled={!name}
        loading={submitting}
        onPress={onGenerate}
        style={name || submitting ? undefined : styles.waiting}
      />
    </>
  );
}

function useKeyboardShown(): boolean {
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', () => setShown(true)),
      Keyboard.addListener('keyboardDidHide', () => setShown(false)),
    ];
    return () => listeners.forEach((listener) => listener.remove());
  }, []);
  return isShown;
}

const styles = themedStyles(() => ({
  // It says what to do first: to be read, however little it stands out.
  waiting: { borderColor: Colors.borderFaint, backgroundColor: Colors.bgCardDeep, opacity: 0.7 },
}));
