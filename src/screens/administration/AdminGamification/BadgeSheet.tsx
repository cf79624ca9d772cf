import type { BadgeCatalogEntry } from '../../../api/badges';
import { games as calls } from '../../../api/games';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { toneColors } from '../../../components/notices/tones';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';
import { DecisionSheet } from '../shared/DecisionSheet';
import { useSheetForm } from '../shared/useSheetForm';
import { EntryField, KEY_FORMAT_HINT, NETWORK_ERROR } from './entries';
import { BADGE_RARITIES, keyOf, keyRefusal, numberOf, oneOf, rarityTone } from './entryRules';
import { IconChoice } from './IconChoice';

const BADGE_ICONS = [
  ...(['trophy', 'award', 'star', 'heart', 'zap'] as const),
  ...(['flame', 'book-open', 'globe', 'sun', 'target'] as const),
];

/** A badge that is edited, or a new one. */
export interface BadgeOpening {
  badge?: BadgeCatalogEntry;
}

const valuesOf = (opening: BadgeOpening | null) => {
  const badge = opening?.badge;
  return {
    key: badge?.badge_key ?? '',
    name: badge?.name ?? '',
    description: badge?.description ?? '',
    icon: oneOf(BADGE_ICONS, badge?.icon),
    rarity: oneOf(BADGE_RARITIES, badge?.rarity),
    xp: String(badge?.xp_reward ?? 0),
  };
};

export function BadgeSheet({
  opening,
  onClose,
}: {
  opening: BadgeOpening | null;
  onClose: () => void;
}) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [form, change] = useSheetForm(opening, valuesOf);
  const isNew = !opening?.badge;
  const isSending = isBusy();

  const save = async () => {
    const key = keyOf(form.key);
    const name = form.name.trim();
    const refusal = keyRefusal(key, name, 'Clé et nom du badge sont obligatoires');
    if (refusal) {
      void haptic('error');
      return showToast(refusal, 'error');
    }
    const badge: BadgeCatalogEntry = {
      badge_key: opening?.badge?.badge_key ?? key,
      name,
      description: form.description.trim(),
      icon: form.icon,
      rarity: form.rarity,
      xp_reward: numberOf(form.xp),
    };
    const answer = await send(() => (isNew ? calls.createBadge(badge) : calls.updateBadge(badge)), {
      done: isNew ? 'Badge créé' : 'Badge mis à jour',
      refusal: "Erreur lors de l'enregistrement",
      failure: () => NETWORK_ERROR,
      feel: 'success',
    });
    if (answer) onClose();
  };

  return (
    <DecisionSheet
      visible={opening !== null}
      title={isNew ? 'Nouveau badge' : 'Éditer le badge'}
      closeLabel="Fermer le formulaire badge"
      confirm={{
        label: isNew ? 'Créer' : 'Enregistrer',
        accessibilityLabel: isNew ? 'Créer le badge' : 'Enregistrer le badge',
        loading: isSending,
        onPress: save,
      }}
      onClose={onClose}
    >
      <EntryField
        isSending={isSending}
        label="Clé du badge"
        required
        isKey
        isLocked={!isNew}
        placeholder="ex : game_summer_10, reviewer_5"
        hint={KEY_FORMAT_HINT}
        value={form.key}
        onChange={(key) => change({ key })}
      />
      <EntryField
        isSending={isSending}
        label="Nom"
        required
        placeholder="ex : Lecteur de l'été"
        value={form.name}
        onChange={(name) => change({ name })}
      />
      <EntryField
        isSending={isSending}
        label="Description"
        isLong
        placeholder="Court texte affiché sous le nom du badge"
        value={form.description}
        onChange={(description) => change({ description })}
      />
      <IconChoice
        icons={BADGE_ICONS}
        chosen={form.icon}
        disabled={isSending}
        onChoose={(icon) => change({ icon })}
      />
      <ChipGroup
        title="Rareté"
        isRow
        role="radio"
        options={BADGE_RARITIES.map((rarity) => ({
          key: rarity,
          label: rarity,
          color: toneColors(rarityTone({ rarity })).text,
          accessibilityLabel: `Rareté ${rarity}`,
        }))}
        chosen={form.rarity}
        disabled={isSending}
        onPress={(rarity) => {
          void haptic('select');
          change({ rarity });
        }}
      />
      <EntryField
        isSending={isSending}
        label="XP gagné par le badge"
        isNumber
        placeholder="0"
        hint="Points XP ajoutés au total du membre quand il débloque ce badge (somme dans user_xp_log via badge_catalog.xp_reward)."
        value={form.xp}
        onChange={(xp) => change({ xp })}
      />
    </DecisionSheet>
  );
}
