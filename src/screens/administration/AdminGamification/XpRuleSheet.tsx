import { isSet } from '../../../api/auth';
import { games as calls, type XpRule } from '../../../api/games';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';
import { DecisionSheet } from '../shared/DecisionSheet';
import { useSheetForm } from '../shared/useSheetForm';
import { EntryField, KEY_FORMAT_HINT, NETWORK_ERROR } from './entries';
import { XP_RULE_CATEGORIES, keyOf, keyRefusal, numberOf, oneOf } from './entryRules';

/** A rule that is edited, or a new one. */
export interface XpRuleOpening {
  rule?: XpRule;
}

const valuesOf = (opening: XpRuleOpening | null) => {
  const rule = opening?.rule;
  return {
    key: rule?.rule_key ?? '',
    name: rule?.name ?? '',
    description: rule?.description ?? '',
    source: rule?.source_type ?? '',
    xp: String(rule?.xp_points ?? 0),
    category: oneOf(XP_RULE_CATEGORIES, rule?.category),
    isActive: rule ? isSet(rule.is_active) : true,
  };
};

export function XpRuleSheet({
  opening,
  onClose,
}: {
  opening: XpRuleOpening | null;
  onClose: () => void;
}) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [form, change] = useSheetForm(opening, valuesOf);
  const isNew = !opening?.rule;
  const isSending = isBusy();

  const save = async () => {
    const key = keyOf(form.key);
    const name = form.name.trim();
    const refusal = keyRefusal(key, name, 'Clé et nom de la règle sont obligatoires');
    if (refusal) {
      void haptic('error');
      return showToast(refusal, 'error');
    }
    const fields = {
      name,
      description: form.description.trim(),
      xp_points: numberOf(form.xp),
      source_type: form.source.trim(),
      category: form.category,
      is_active: form.isActive,
    };
    const known = opening?.rule?.rule_key;
    const answer = await send(
      () =>
        known === undefined
          ? calls.createXpRule({ rule_key: key, ...fields })
          : calls.updateXpRule(known, fields),
      {
        done: isNew ? 'Règle XP créée' : 'Règle XP mise à jour',
        refusal: "Erreur lors de l'enregistrement",
        failure: () => NETWORK_ERROR,
        feel: 'success',
      },
    );
    if (answer) onClose();
  };

  return (
    <DecisionSheet
      visible={opening !== null}
      title={isNew ? 'Nouvelle règle XP' : 'Éditer la règle XP'}
      closeLabel="Fermer le formulaire règle XP"
      confirm={{
        label: isNew ? 'Créer' : 'Enregistrer',
        accessibilityLabel: isNew ? 'Créer la règle XP' : 'Enregistrer la règle XP',
        loading: isSending,
        onPress: save,
      }}
      onClose={onClose}
    >
      <EntryField
        isSending={isSending}
        label="Clé de la règle"
        required
        isKey
        isLocked={!isNew}
        placeholder="ex : review, borrow_completed"
        hint={KEY_FORMAT_HINT}
        value={form.key}
        onChange={(key) => change({ key })}
      />
      <EntryField
        isSending={isSending}
        label="Nom"
        required
        placeholder="ex : Publication de revue"
        value={form.name}
        onChange={(name) => change({ name })}
      />
      <EntryField
        isSending={isSending}
        label="Description"
        isLong
        placeholder="Court texte décrivant quand l'XP est gagnée"
        value={form.description}
        onChange={(description) => change({ description })}
      />
      <EntryField
        isSending={isSending}
        label="XP gagnés"
        isNumber
        placeholder="0"
        hint="Points XP ajoutés au total du membre quand l'action est déclenchée."
        value={form.xp}
        onChange={(xp) => change({ xp })}
      />
      <EntryField
        isSending={isSending}
        label="Source (type d'action)"
        isKey
        placeholder="ex : review, borrow, share"
        hint="Identifiant de l'action backend qui déclenche la règle (cf. xp-rules.service)."
        value={form.source}
        onChange={(source) => change({ source })}
      />
      <ChipGroup
        title="Catégorie"
        isRow
        role="radio"
        options={XP_RULE_CATEGORIES.map((category) => ({
          key: category,
          label: category,
          accessibilityLabel: `Catégorie ${category}`,
        }))}
        chosen={form.category}
        disabled={isSending}
        onPress={(category) => {
          void haptic('select');
          change({ category });
        }}
      />
      <SwitchRow
        label="Règle active"
        hint="Si activée, l'action déclenche le gain d'XP. Sinon, la règle est ignorée."
        isOn={form.isActive}
        disabled={isSending}
        onChange={(isActive) => {
          void haptic('light');
          change({ isActive });
        }}
      />
    </DecisionSheet>
  );
}
