/*
 * Lets a member without a position open the map picker, and saves what the picker brings back. The
 * two halves meet only through navigation: the banner names FindRelay as the return screen, and
 * the hook reads pickedLat and pickedLng from that route's params. Saving updates the member and
 * then refreshes the signed-in user. The hook's busy flag is meant to be passed to the banner,
 * which blocks another trip to the map meanwhile.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { Pressable, Text, View } from 'react-native';

import { apiErrorMessage } from '../../../api/errors';
import { members } from '../../../api/members';
import { useAuth } from '../../../app/AuthProvider';
import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Icon } from '../../../components/icons/Icon';
import { useSend } from '../../../hooks/useSend';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { a11yBtn } from '../../../utils/a11y';

/** Offers a member without a position to pin one. */
export function PinBanner({ isSaving }: { isSaving: boolean }) {
  const navigation = useAppNavigation();
  return (
    <Pressable
      {...a11yBtn(
        'Localisation non définie — épingler ma position sur la carte pour voir la distance de chaque relais',
        {
          disabled: isSaving,
          hint: 'Ouvre la carte : déplacez le marqueur ou touchez un point, puis confirmez. La distance de chaque relais sera calculée depuis cette position.',
        },
      )}
      disabled={isSaving}
      onPress={() => navigation.navigate('LocationPicker', { returnScreen: 'FindRelay' })}
      style={({ pressed }) => [styles.banner, pressed && styles.pressed]}
    >
      <Icon name="alert-triangle" size={18} color={Colors.danger} />
      <View style={styles.texts}>
        <Text style={styles.text}>
          Localisation non spécifiée — épinglez votre position pour voir la distance de chaque
          relais.
        </Text>
        {isSaving && <Text style={styles.text}>Enregistrement…</Text>}
      </View>
      <Icon name="map-pin" size={18} color={Colors.danger} />
    </Pressable>
  );
}

/** Saves the position that the location picker hands back, once. Tells whether it is being saved. */
export function usePickedPosition(): boolean {
  const { params } = useRoute<RouteProp<MainStackParams, 'FindRelay'>>();
  const navigation = useAppNavigation();
  const { refreshUser } = useAuth();
  const { send, isBusy } = useSend();
  // The screen can be opened without params, so the fallback object keeps the destructuring from
  // throwing and leaves both values undefined.
  const { pickedLat, pickedLng } = params ?? {};

  // Hands the API answer back to send, which holds the messages for success, refusal and failure.
  const save = async (latitude: number, longitude: number) => {
    const answer = await members.updateMe({ latitude, longitude });
    // The directory takes its position from this user, so without the refresh the distances would
    // still be based on the old pin. A refused update changes nothing and skips it.
    if (answer.success) await refreshUser();
    return answer;
  };
  // As an effect event it sees the current navigation and save function without making them
  // dependencies; otherwise a new function on each render would run the effect again. Testing the
  // type rather than truthiness lets a coordinate of 0 through.
  const apply = useEffectEvent(() => {
    // Only the picker brings numbers: a link's texts must not move the member.
    if (typeof pickedLat !== 'number' || typeof pickedLng !== 'number') return;
    // Clearing comes before saving so that one pick is saved once. The params change to undefined,
    // the effect runs again and stops at the type check. It also means that picking the very same
    // point later counts as a change. The local constants keep their numbers, so the save below
    // still has them.
    navigation.setParams({ pickedLat: undefined, pickedLng: undefined });
    void send(() => save(pickedLat, pickedLng), {
      done: 'Position enregistrée — distances actualisées.',
      refusal: "Impossible d'enregistrer la position.",
      failure: apiErrorMessage,
    });
  });
  useEffect(() => apply(), [pickedLat, pickedLng]);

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
    backgroundColor: Colors.dangerBg,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1 },
  text: { color: Colors.danger, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
