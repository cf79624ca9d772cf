import { useState } from 'react';
import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { isSame } from '../../../api/client/saveOver';
import { ownAccount } from '../../../api/ownAccount';
import { Button } from '../../../components/buttons/Button';
import { WeeklyHoursEditor } from '../../../components/hours/WeeklyHoursEditor';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { Notice } from '../../../components/notices/Notice';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import {
  buildTypedSchedule,
  DEFAULT_WEEK,
  parseWeeklyHours,
  unwrapHoursText,
} from '../../../utils/openingHours';

const BY_APPOINTMENT = 'Sur rendez-vous';
/** Members have typed "Sur rendez-vous" in many ways. */
const ON_DEMAND =
  /^(libres?|sur[\s-]*rendez[\s-]*vous|sur[\s-]*rdv|flexible|(?:a|à|sur)[\s-]*la[\s-]*demande|on[\s-]*demand)$/i;

const closedWeek = () => DEFAULT_WEEK().map((day) => ({ ...day, open: false }));

const entriesOf = (stored: User['relay_hours']) => {
  const text = unwrapHoursText(stored);
  return {
    isOnDemand: !text || ON_DEMAND.test(text),
    week: parseWeeklyHours(stored) ?? closedWeek(),
  };
};

interface Props {
  visible: boolean;
  user: User;
  onClose: () => void;
}

export function RelayHoursSheet({ visible, user, onClose }: Props) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const isSending = isBusy();
  const [{ isOnDemand, week }, setEntries] = useState(() => entriesOf(user.relay_hours));
  const [wasVisible, setWasVisible] = useState(visible);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setEntries(entriesOf(user.relay_hours));
  }

  const save = async (hours: string | null, done: string) => {
    const answer = await send(() => ownAccount.saveRelayHours(hours));
    if (!answer) return;
    showToast(answer.message || done);
    onClose();
  };
  const submit = async () => {
    const { str, error } = isOnDemand ? { str: BY_APPOINTMENT } : buildTypedSchedule(week);
    // Untouched hours go back as written: the form may drop a part, as of "Lun-Ven 8h-17h (sauf jours fériés)".
    const isUntouched = isSame({ isOnDemand, week }, entriesOf(user.relay_hours));
    const hours = (isUntouched && user.relay_hours) || str;
    if (hours !== undefined) {
      await save(hours, 'Horaires enregistrés !');
      return;
    }
    showToast(
      `Horaires du ${error} incomplets ou invalides (au moins un créneau, fin après le début).`,
      'error',
    );
  };

  return (
    <BottomSheet
      visible={visible}
      title="Mes horaires de disponibilité"
      maxHeight="85%"
      closeLabel="Fermer"
      staysOnOutsideTap
      locked={isSending}
      onClose={onClose}
      footer={
        <View style={layout.columns}>
          <Button
            look="outline"
            label="Annuler"
            accessibilityLabel="Annuler la modification des horaires"
            disabled={isSending}
            onPress={onClose}
            style={styles.button}
          />
          {user.relay_hours ? (
            <Button
              look="dangerOutline"
              label="Supprimer"
              accessibilityLabel="Supprimer mes horaires de disponibilité"
              disabled={isSending}
              onPress={() => save(null, 'Horaires supprimés.')}
              style={styles.button}
            />
          ) : null}
          <Button
            icon="check"
            label="Enregistrer"
            accessibilityLabel="Enregistrer mes horaires de disponibilité"
            loading={isSending}
            onPress={submit}
            style={[styles.button, styles.save]}
          />
        </View>
      }
    >
      <Text style={texts.muted}>
        Ces horaires sont affichés aux membres qui vous cherchent dans l’annuaire « Trouver un
        relais » — indiquez quand vous êtes disponible pour remettre ou recevoir des livres.
      </Text>
      <ChipGroup
        title="Disponibilité"
        isTitleHidden
        role="tab"
        look="filled"
        options={[
          {
            key: 'week',
            label: 'Horaires fixes',
            accessibilityLabel: 'Mode horaires fixes hebdomadaires',
          },
          {
            key: 'onDemand',
            label: BY_APPOINTMENT,
            accessibilityLabel: 'Mode disponibilité sur rendez-vous',
          },
        ]}
        chosen={isOnDemand ? 'onDemand' : 'week'}
        disabled={isSending}
        onPress={(mode) => setEntries({ week, isOnDemand: mode === 'onDemand' })}
      />
      {isOnDemand ? (
        <Notice
          tone="gold"
          icon="calendar"
          title="Disponibilité sur rendez-vous"
          text="Vous n'avez pas d'horaires fixes : les membres vous contactent via Messages pour convenir d'un RDV de remise ou de retour. Aucun créneau à remplir — appuyez simplement sur « Enregistrer »."
        />
      ) : (
        <View style={[styles.week, isSending && styles.closed]}>
          <Text style={texts.small}>
            Cochez uniquement les jours où vous êtes disponible — laissez les autres fermés (aucune
            semaine complète exigée).
          </Text>
          <WeeklyHoursEditor
            schedule={week}
            onChange={(changed) => setEntries({ isOnDemand, week: changed })}
          />
        </View>
      )}
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  week: { gap: Spacing.md },
  closed: { opacity: 0.6, pointerEvents: 'none' },
  button: { flex: 1, paddingHorizontal: Spacing.xs },
  save: { flex: 1.4 },
}));
