import { use, useEffect, useEffectEvent } from 'react';
import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { UNSECURED } from '../../../components/camera/CameraAccessPage';
import { TeziAlertContext } from '../../../components/feedback/TeziAlertLayer';
import { Icon } from '../../../components/icons/Icon';
import { useCameraAccess } from '../../../hooks/useCameraAccess';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { hasSecureAddress, openCameraSettings } from '../../../platform/device/camera';
import { CodeScanner } from '../../../platform/views/CodeScanner';
import { OneLineText } from '../../../platform/views/OneLineText';
import { OnDark } from '../../../theme/onDark';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  isBusy: boolean;
  onRead: (text: string) => void;
}

export function ScannerArea({ isBusy, onRead }: Props) {
  const isInFront = useIsInFront();
  const isDialogOpen = !!use(TeziAlertContext)?.dialog;
  const { access, ask } = useCameraAccess();

  const askForAccess = useEffectEvent(() => void ask());
  useEffect(() => {
    if (access === 'askable') askForAccess();
  }, [access]);

  return (
    <View style={styles.area}>
      {/* Behind another page the camera would go on adding books. */}
      {access === 'granted' && isInFront && (
        <CodeScanner
          codes={['qr', 'ean13', 'ean8', 'code128']}
          onCode={(text) => {
            // Behind a dialog, books would be added unseen.
            if (!isBusy && !isDialogOpen) onRead(text);
          }}
        />
      )}
      <View style={styles.frame}>
        {access !== 'granted' && (
          <>
            <Icon name="camera-off" size={24} color={OnDark.text} />
            <Text style={styles.white}>Autorisation caméra requise</Text>
            {hasSecureAddress() ? (
              <View style={styles.buttons}>
                <PanelButton
                  label="Réessayer"
                  accessibilityLabel="Réessayer — demander la permission caméra"
                  onPress={() => void ask()}
                />
                {openCameraSettings && (
                  <PanelButton label="Ouvrir les réglages" onPress={openCameraSettings} />
                )}
              </View>
            ) : (
              <Text style={[styles.white, styles.reason]}>{UNSECURED}</Text>
            )}
          </>
        )}
        <View style={styles.under}>
          <Text style={[styles.white, styles.hint]}>Visez le code-barres</Text>
        </View>
      </View>
    </View>
  );
}

interface PanelButtonProps {
  label: string;
  accessibilityLabel?: string;
  onPress: () => void;
}

function PanelButton({ label, accessibilityLabel = label, onPress }: PanelButtonProps) {
  return (
    <Touch label={accessibilityLabel} onPress={onPress} style={styles.button}>
      <OneLineText style={styles.buttonText}>{label}</OneLineText>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  area: {
    flexGrow: 1,
    minHeight: 200,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: '#000000',
  },
  frame: {
    width: 260,
    height: 130,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderWidth: 2,
    borderColor: OnDark.gold,
    borderRadius: 12,
    pointerEvents: 'box-none',
  },
  white: { color: OnDark.text, fontFamily: Typography.sansMedium, fontSize: 13, lineHeight: 18 },
  reason: { paddingHorizontal: Spacing.xs, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: Spacing.sm, paddingHorizontal: Spacing.sm },
  button: {
    flexShrink: 1,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: OnDark.muted,
    borderRadius: Radius.sm,
  },
  buttonText: { color: OnDark.gold, fontFamily: Typography.sansMedium, fontSize: 13 },
  under: {
    position: 'absolute',
    top: '100%',
    right: 0,
    left: 0,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  hint: {
    marginTop: 6,
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: 'rgba(0,0,0,0.5)',
  },
}));
