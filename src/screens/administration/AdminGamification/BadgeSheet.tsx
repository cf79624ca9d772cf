import type { BadgeCatalogEntry } from '../../../api/badges';
import { rewards as calls } from '../../../api/rewards';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { toneColors } from '../../../theme/tones';
import { EntryField, KEY_FORMAT_HINT } from './entries';
import { BADGE_RARITIES, keyOf, keyRefusal, numberOf, rarityTone } from './entryRules';
import { IconChoice } from './IconChoice';
import { KeyChoice } from './KeyChoice';
import { useEntrySheet } from './useEntrySheet';

const BADGE_ICONS = [
  ...(['trophy', 'award', 'star', 'heart', 'zap'] as const),
  ...(['flame', 'book-open', 'globe', 'sun', 'target'] as const),
];

export interface BadgeOpening {
  badge?: BadgeCatalogEntry;
}

const valuesOf = (opening: BadgeOpening | null) => {
  const badge = opening?.badge;
  return {
    key: badge?.badge_key ?? '',
    name: badge?.name ?? '',
    description: badge?.description ?? '',
    icon: badge?.icon || BADGE_ICONS[0]!,
    rarity: badge?.rarity || BADGE_RARITIES[0],
    xp: String(badge?.xp_reward ?? 0),
  };
};

const fieldsOf = (form: ReturnType<typeof valuesOf>) => ({
  name: form.name.trim(),
  description: form.description.trim(),
  icon: form.icon,
  rarity: form.rarity,
  xp_reward: numberOf(form.xp),
});

const savedFields = (badge: BadgeCatalogEntry) => fieldsOf(valuesOf({ badge }));

interface Props {
  opening: BadgeOpening | null;
  onClose: () => void;
}

export function BadgeSheet({ opening, onClose }: Props) {
  const sheet = useEntrySheet(opening, valuesOf, onClose);
  const { form } = sheet;
  const isNew = !opening?.badge;

  const save = () => {
    const key = keyOf(form.key);
    const typed = fieldsOf(form);
    const refusal = keyRefusal(key, typed.name, 'Clé et nom du badge sont obligatoires');
    if (refusal) return sheet.refuse(refusal);
    const before = opening?.badge;
    return sheet.submit(
      () =>
        before
          ? calls.updateBadge(before.badge_key, { before, typed, fieldsOf: savedFields })
          : calls.createBadge({ badge_key: key, ...typed }),
      isNew ? 'Badge créé' : 'Badge mis à jour',
    );
  };

  return (
    <FormSheet
      visible={opening !== null}
      locked={false}
      title={isNew ? 'Nouveau badge' : 'Éditer le badge'}
      closeLabel="Fermer le formulaire badge"
      confirm={{
        label: isNew ? 'Créer' : 'Enregistrer',
        accessibilityLabel: isNew ? 'Créer le badge' : 'Enregistrer le badge',
        loading: sheet.isSending,
        onPress: save,
      }}
      onClose={onClose}
    >
      <EntryField
        {...sheet.text('key')}
        label="Clé du badge"
        required
        isKey
        isLocked={!isNew}
        placeholder="ex : game_summer_10, reviewer_5"
        hint={KEY_FORMAT_HINT}
      />
      <EntryField
        {...sheet.text('name')}
        label="Nom"
        required
        placeholder="ex : Lecteur de l'été"
      />
      <EntryField
        {...sheet.text('description')}
        label="Description"
        isLong
        placeholder="Court texte affiché sous le nom du badge"
      />
      <IconChoice {...sheet.choice('icon')} icons={BADGE_ICONS} />
      <KeyChoice
        {...sheet.choice('rarity')}
        title="Rareté"
        keys={BADGE_RARITIES}
        colorOf={(rarity) => toneColors(rarityTone({ rarity })).text}
      />
      <EntryField
        {...sheet.text('xp')}
        label="XP gagné par le badge"
        isNumber
        placeholder="0"
        hint="Points XP ajoutés au total du membre quand il débloque ce badge (somme dans user_xp_log via badge_catalog.xp_reward)."
      />
    </FormSheet>
  );
}
