import { useState } from 'react';
import { KeyboardAvoidingView, Modal, Platform, Text, View } from 'react-native';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { Input } from '../../../components/inputs/Input';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { a11yHdr } from '../../../utils/a11y';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { TeziAlertLayer } from '../../../feedback/TeziAlertLayer';
import { ToastLayer } from '../../../feedback/ToastLayer';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  /** Says whether the text is an ISBN: it then closes the whole page. */
  accept: (text: string) => boolean;
  onClose: () => void;
}

export function ManualDialog({ accept, onClose }: Props) {
  const [text, setText] = useState('');

  const submitManual = () => {
    if (!accept(text)) TeziAlert.show('ISBN invalide', "L'ISBN doit comporter 10 ou 13 chiffres.");
  };
  return (
    <Modal
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      aria-label="Saisir l'ISBN"
    >
      <KeyboardAvoidingView behavior="padding" style={styles.dimmed}>
        <View style={styles.box}>
          <Text {...a11yHdr()} style={styles.title}>
            {"Saisir l'ISBN"}
          </Text>
          <Text style={styles.text}>
            {"Saisissez l'ISBN à 10 ou 13 chiffres (chiffres et X uniquement)."}
          </Text>
          <Input
            autoFocus
            accessibilityLabel="ISBN (10 ou 13 chiffres)"
            placeholder="ex : 9782841729853"
            keyboardType="numeric"
            autoCapitalize="characters"
            value={text}
            onChangeText={setText}
            onSubmitEditing={submitManual}
            inputStyle={styles.digits}
          />
          <View style={styles.buttons}>
            <OutlineButton label="Annuler" onPress={onClose} style={styles.button} />
            <GoldButton
              label="Valider"
              accessibilityLabel="Valider l'ISBN saisi"
              onPress={submitManual}
              style={styles.button}
            />
          </View>
        </View>
      </KeyboardAvoidingView>
      <ToastLayer />
      <TeziAlertLayer />
    </Modal>
  );
}

const styles = themedStyles(() => ({
  dimmed: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: Spacing.lg,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  box: {
    width: '100%',
    maxWidth: 360,
    gap: 12,
    padding: Spacing.lg,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 20 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  digits: {
    fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
    fontSize: 16,
  },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
}));
