import { useState } from 'react';
import { ActivityIndicator, Pressable, Text, View } from 'react-native';

import { a11yBtn, MIN_TAP_SIZE } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { ReceiverPickerModal, type PickerItem } from './ReceiverPickerModal';
import type { Receivers } from './useReceivers';

const TEXTS = {
  depot: {
    label: 'Point relais',
    icon: 'map-pin',
    choose: 'Choisir un point relais',
    search: 'Rechercher un point relais…',
    chosen: 'Point relais sélectionné',
    none: 'Aucun point relais disponible. Choisissez un membre relais ci-dessous.',
  },
  member: {
    label: 'Membre relais',
    icon: 'users',
    choose: 'Choisir un membre relais',
    search: 'Rechercher un membre relais…',
    chosen: 'Membre relais sélectionné',
    none: "Aucun membre relais disponible. Réessayez plus tard ou contactez l'équipe via Espace > Aide.",
  },
};

export interface ChosenReceiver {
  id: number | string;
  name?: string;
}

interface Props extends Receivers {
  type: 'depot' | 'member';
  chosen: ChosenReceiver | null;
  onChoose: (receiver: ChosenReceiver) => void;
}

/** Opens the list of relay points or of relay members. */
export function ReceiverChoice({ receivers, isLoading, type, chosen, onChoose }: Props) {
  const [isPicking, setPicking] = useState(false);
  const items = receivers[type];
  const texts = TEXTS[type];
  const idOf = ({ id, uuid }: PickerItem) => id ?? uuid ?? '';
  const nameOf = ({ id, name }: ChosenReceiver) =>
    items.find((item) => idOf(item) === id)?.name || name || texts.chosen;

  if (isLoading) {
    return (
      <View style={styles.waiting}>
        <ActivityIndicator size="small" color={Colors.gold} />
        <Text style={styles.text}>Chargement des récepteurs…</Text>
      </View>
    );
  }
  return (
    <View style={styles.block}>
      <Text style={styles.label}>{texts.label}</Text>
      {items.length === 0 ? (
        <Text style={styles.text}>{texts.none}</Text>
      ) : (
        <Pressable
          {...a11yBtn(texts.choose)}
          onPress={() => setPicking(true)}
          style={({ pressed }) => [styles.trigger, pressed && styles.pressed]}
        >
          <Icon name={texts.icon} size={18} color={Colors.gold} />
          <View style={styles.names}>
            <Text style={styles.name}>{chosen ? nameOf(chosen) : texts.choose}</Text>
            <Text style={styles.text}>
              {chosen ? 'Tap pour changer' : `${items.length} disponibles`}
            </Text>
          </View>
          <Icon name="chevron-down" size={18} color={Colors.textMuted} />
        </Pressable>
      )}
      <ReceiverPickerModal
        visible={isPicking}
        items={items}
        selectedId={chosen?.id}
        title={texts.choose}
        placeholder={texts.search}
        onSelect={(item) => onChoose({ id: idOf(item), name: item.name })}
        onClose={() => setPicking(false)}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { gap: Spacing.sm },
  waiting: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, minHeight: MIN_TAP_SIZE },
  label: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  trigger: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: MIN_TAP_SIZE + Spacing.sm,
    paddingHorizontal: 12,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
  },
  pressed: { opacity: 0.7 },
  names: { flex: 1 },
  name: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 14, lineHeight: 20 },
}));
