import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { a11yHdr } from '../../platform/a11y';
import { hasSecureAddress, openCameraSettings } from '../../platform/device/camera';
import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { Button } from '../buttons/Button';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

interface Props {
  text: string;
  /** False once the phone no longer asks: only its settings can then allow the camera. */
  canAsk: boolean;
  onAsk: () => Promise<void>;
  onCancel: () => void;
  children?: ReactNode;
}

const REFUSED =
  "Vous avez refusé l'accès définitivement. Activez la caméra dans les réglages de votre téléphone.";
export const UNSECURED =
  'Les navigateurs ne donnent accès à la caméra que sur une adresse sécurisée, qui commence par « https ».';

export function CameraAccessPage({ text, canAsk, onAsk, onCancel, children }: Props) {
  const mayAsk = canAsk && hasSecureAddress();
  const reason = hasSecureAddress() ? !canAsk && REFUSED : UNSECURED;
  return (
    <SafeAreaView style={styles.frame}>
      <ScrollView contentContainerStyle={styles.page}>
        <View style={styles.circle}>
          <Icon name="camera" size={40} color={Colors.gold} />
        </View>
        <Text {...a11yHdr()} style={styles.title}>
          Accès caméra requis
        </Text>
        <Text style={styles.text}>{text}</Text>
        {reason ? <Text style={styles.text}>{reason}</Text> : null}
        <View style={styles.buttons}>
          {mayAsk && (
            <Button
              icon="camera"
              label="Autoriser la caméra"
              accessibilityLabel="Autoriser l'accès à la caméra"
              onPress={onAsk}
            />
          )}
          {!canAsk && openCameraSettings && (
            <Button icon="settings" label="Ouvrir les réglages" onPress={openCameraSettings} />
          )}
          {children}
          <Touch label="Annuler" onPress={onCancel} style={layout.tap}>
            <Text style={styles.cancel}>Annuler</Text>
          </Touch>
        </View>
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  frame: { flex: 1, backgroundColor: Colors.bg },
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
  },
  circle: {
    width: 88,
    height: 88,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 24, textAlign: 'center' },
  text: {
    maxWidth: 320,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
  buttons: { alignSelf: 'stretch', gap: 12, marginTop: Spacing.sm },
  cancel: { color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 15 },
}));
