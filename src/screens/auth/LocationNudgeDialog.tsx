import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { outcomeOf } from '../../api/client/attempt';
import { apiErrorMessage } from '../../api/client/errors';
import { members } from '../../api/members';
import { Button } from '../../components/buttons/Button';
import { useTapGuard } from '../../components/buttons/useTapGuard';
import { Icon } from '../../components/icons/Icon';
import { useToast } from '../../feedback/useToast';
import { useDialogTurn } from '../../hooks/overlayQueue';
import { a11yHdr } from '../../platform/a11y';
import { useAuth } from '../../session/AuthProvider';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { reverseGeocodeQuartier } from '../../utils/geocoding';
import { GreetingDialog } from './shared/GreetingDialog';

/** Asks a member without a position for one, at each start after the first on this phone. */
export function LocationNudgeDialog() {
  const { user } = useAuth();
  const save = useSavePosition();
  const isPlaced = user?.latitude != null && user.longitude != null;
  return user?.status === 'active' && !isPlaced ? (
    <Nudge key={user.id} onPick={(latitude, longitude) => save({ latitude, longitude })} />
  ) : null;
}

interface Props {
  onPick: (latitude: number, longitude: number) => void;
}

function Nudge({ onPick }: Props) {
  const navigation = useNavigation();
  const [isWanted, setWanted] = useState(true);
  const isVisible = useDialogTurn(isWanted);

  return (
    <GreetingDialog
      visible={isVisible}
      title="Épinglez votre position"
      cardLabel="Épinglez votre position sur la carte de la communauté."
      onClosed={() => navigation.navigate('LocationPicker', { onPick })}
    >
      <View style={styles.spot}>
        <Icon name="map-pin" size={28} />
      </View>
      <Text style={styles.title} {...a11yHdr()}>
        Épinglez votre position
      </Text>
      <Text style={styles.text}>
        {frenchSpacing(
          "Vous n'apparaissez pas encore sur la carte de la communauté : sans position épinglée, les livres et les relais « près de chez vous » ne peuvent pas être triés par distance.",
        )}
      </Text>
      <Text style={styles.small}>
        {frenchSpacing(
          "L'épinglage prend quelques secondes : posez le repère sur la carte et votre quartier et votre ville sont détectés automatiquement. Votre adresse exacte n'est jamais affichée — seul le quartier apparaît, et vous pouvez masquer votre position à tout moment en choisissant « Privé » dans « Vie privée ».",
        )}
      </Text>
      <Button
        label="Épingler ma position"
        accessibilityLabel="Épingler ma position maintenant"
        icon="map-pin"
        onPress={() => setWanted(false)}
      />
    </GreetingDialog>
  );
}

interface Position {
  latitude: number;
  longitude: number;
}

/** Saves the position in the member's profile. A member without a city gets the district's name as one. */
function useSavePosition() {
  const { user } = useAuth();
  const { showToast } = useToast();

  const save = async (position: Position) => {
    showToast('Position reçue — enregistrement…', 'success');
    const found = await reverseGeocodeQuartier(position.latitude, position.longitude);
    const place = found?.localite ?? '';
    const isCityMissing = !user?.city?.trim();
    const answer = await outcomeOf(
      members.updateMe({ ...position, ...(place && isCityMissing && { city: place }) }),
    );
    if (answer instanceof Error) showToast(apiErrorMessage(answer), 'error');
    else if (answer.success) {
      showToast(place ? `Position enregistrée — ${place}` : 'Position enregistrée', 'success');
    } else {
      showToast(
        answer.message || "Impossible d'enregistrer la position. Réessayez depuis votre profil.",
        'error',
      );
    }
  };

  return useTapGuard(save);
}

const styles = themedStyles(() => ({
  spot: {
    alignSelf: 'center',
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: 32,
    backgroundColor: Colors.goldBg,
  },
  title: {
    marginVertical: 12,
    fontFamily: Typography.serif,
    fontSize: 22,
    textAlign: 'center',
    color: Colors.text,
  },
  text: {
    fontFamily: Typography.sans,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: Colors.text,
  },
  small: {
    marginTop: 12,
    marginBottom: Spacing.md,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
    color: Colors.textMuted,
  },
}));
