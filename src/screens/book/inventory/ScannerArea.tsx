import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { Text, View } from 'react-native';

import type { InventoryScanSession } from '../../../api/retroactive';
import { ActionButton } from '../../../components/ActionButton';
import { Icon } from '../../../feedback/Icon';
import { useCameraAccess } from '../../../hooks/useCameraAccess';
import { openCameraSettings } from '../../../platform/camera';
import { CodeScanner } from '../../../platform/CodeScanner';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  session: InventoryScanSession;
  isBusy: boolean;
  onRead: (text: string) => void;
}

export function ScannerArea({ session, isBusy, onRead }: Props) {
  const isFocused = useIsFocused();
  const { access, ask } = useCameraAccess();

  const askForAccess = useEffectEvent(() => void ask());
  useEffect(() => {
    if (access === 'askable') askForAccess();
  }, [access, session]);

  return (
    <View style={styles.area}>
      {/* Under another page the camera would go on adding books. */}
      {access === 'granted' && isFocused && (
        <CodeScanner
          codes={['qr', 'ean13', 'ean8', 'code128']}
          onCode={(text) => {
            if (!isBusy) onRead(text);
          }}
        />
      )}
      <View style={styles.frame}>
        {access !== 'granted' && (
          <>
            <Icon name="camera-off" size={24} color="#FFFFFF" />
            <Text style={styles.white}>Autorisation caméra requise</Text>
            <View style={styles.buttons}>
              <ActionButton
                icon="refresh-cw"
                label="Réessayer"
                accessibilityLabel="Réessayer — demander la permission caméra"
                look="gold"
                onPress={() => void ask()}
                style={styles.button}
              />
              {openCameraSettings && (
                <ActionButton
                  icon="settings"
                  label="Ouvrir les réglages"
                  look="gold"
                  onPress={openCameraSettings}
                  style={styles.button}
                />
              )}
            </View>
          </>
        )}
      </View>
      <Text style={[styles.white, styles.hint]}>Visez le code-barres</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  area: {
    flexGrow: 1,
    minHeight: 190,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    overflow: 'hidden',
    backgroundColor: '#000000',
  },
  frame: {
    width: 260,
    height: 130,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    padding: Spacing.sm,
    borderWidth: 2,
    borderColor: Colors.gold,
    borderRadius: 12,
    pointerEvents: 'box-none',
  },
  white: { color: '#FFFFFF', fontFamily: Typography.sansMedium, fontSize: 13, lineHeight: 18 },
  buttons: { flexDirection: 'row', gap: Spacing.sm },
  button: { flexShrink: 1, paddingHorizontal: Spacing.sm },
  hint: {
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: 'rgba(0,0,0,0.5)',
    pointerEvents: 'none',
  },
}));
