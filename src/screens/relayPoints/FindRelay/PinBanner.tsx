import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { apiErrorMessage } from '../../../api/client/errors';
import { members } from '../../../api/members';
import type { Position } from '../../../api/places';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { usePickedPoint } from '../../../hooks/usePickedPoint';
import { useSend } from '../../../hooks/useSend';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

export function PinBanner({ isSaving }: { isSaving: boolean }) {
  const navigation = useNavigation();
  return (
    <Touch
      label="Localisation non définie — épingler ma position sur la carte pour voir la distance de chaque relais"
      hint="Ouvre la carte : déplacez le marqueur ou touchez un point, puis confirmez. La distance de chaque relais sera calculée depuis cette position."
      disabled={isSaving}
      onPress={() => navigation.navigate('LocationPicker', { returnScreen: 'FindRelay' })}
      style={styles.banner}
    >
      <Icon name="alert-triangle" size={18} color={Colors.danger} />
      <View style={layout.fill}>
        <Text style={styles.text}>
          Localisation non spécifiée — épinglez votre position pour voir la distance de chaque
          relais.
        </Text>
        {isSaving && <Text style={styles.text}>Enregistrement…</Text>}
      </View>
      <Icon name="map-pin" size={18} color={Colors.danger} />
    </Touch>
  );
}

export function useSavePickedPoint(): boolean {
  const { send, isBusy } = useSend();

  const save = ({ lat: latitude, lng: longitude }: Position) =>
    members.updateMe({ latitude, longitude });
  usePickedPoint(
    (point) =>
      void send(() => save(point), {
        done: 'Position enregistrée — distances actualisées.',
        refusal: "Impossible d'enregistrer la position.",
        failure: apiErrorMessage,
      }),
  );
  return isBusy();
}

const styles = themedStyles(() => ({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    marginHorizontal: Spacing.md,
    marginTop: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.dangerBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.dangerCard,
  },
  text: { color: Colors.danger, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
