import { rewards as calls, type XpRule } from '../../../api/rewards';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { EntryField, KEY_FORMAT_HINT } from './entries';
import { XP_RULE_CATEGORIES, keyOf, keyRefusal, numberOf } from './entryRules';
import { KeyChoice } from './KeyChoice';
import { useEntrySheet } from './useEntrySheet';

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
    category: rule?.category || XP_RULE_CATEGORIES[0],
    isActive: rule ? !!rule.is_active : true,
  };
};

const fieldsOf = (form: ReturnType<typeof valuesOf>) => ({
  name: form.name.trim(),
  description: form.description.trim(),
  xp_points: numberOf(form.xp),
  source_type: form.source.trim(),
  category: form.category,
  is_active: form.isActive,
});

const savedFields = (rule: XpRule) => fieldsOf(valuesOf({ rule }));

interface Props {
  opening: XpRuleOpening | null;
  onClose: () => void;
}

export function XpRuleSheet({ opening, onClose }: Props) {
  const sheet = useEntrySheet(opening, valuesOf, onClose);
  const { form } = sheet;
  const isNew = !opening?.rule;

  const save = () => {
    const key = keyOf(form.key);
    const typed = fieldsOf(form);
    const refusal = keyRefusal(key, typed.name, 'Clé et nom de la règle sont obligatoires');
    if (refusal) return sheet.refuse(refusal);
    const before = opening?.rule;
    return sheet.submit(
      () =>
        before
          ? calls.updateXpRule(before.rule_key, { before, typed, fieldsOf: savedFields })
          : calls.createXpRule({ rule_key: key, ...typed }),
      isNew ? 'Règle XP créée' : 'Règle XP mise à jour',
    );
  };

  return (
    <FormSheet
      visible={opening !== null}
      locked={false}
      title={isNew ? 'Nouvelle règle XP' : 'Éditer la règle XP'}
      closeLabel="Fermer le formulaire règle XP"
      confirm={{
        label: isNew ? 'Créer' : 'Enregistrer',
        accessibilityLabel: isNew ? 'Créer la règle XP' : 'Enregistrer la règle XP',
        loading: sheet.isSending,
        onPress: save,
      }}
      onClose={onClose}
    >
      <EntryField
        {...sheet.text('key')}
        label="Clé de la règle"
        required
        isKey
        isLocked={!isNew}
        placeholder="ex : review, borrow_completed"
        hint={KEY_FORMAT_HINT}
      />
      <EntryField
        {...sheet.text('name')}
        label="Nom"
        required
        placeholder="ex : Publication de revue"
      />
      <EntryField
        {...sheet.text('description')}
        label="Description"
        isLong
        placeholder="Court texte décrivant quand l'XP est gagnée"
      />
      <EntryField
        {...sheet.text('xp')}
        label="XP gagnés"
        isNumber
        placeholder="0"
        hint="Points XP ajoutés au total du membre quand l'action est déclenchée."
      />
      <EntryField
        {...sheet.text('source')}
        label="Source (type d'action)"
        isKey
        placeholder="ex : review, borrow, share"
        hint="Identifiant de l'action backend qui déclenche la règle (cf. xp-rules.service)."
      />
      <KeyChoice {...sheet.choice('category')} title="Catégorie" keys={XP_RULE_CATEGORIES} />
      <SwitchRow
        {...sheet.toggle('isActive')}
        label="Règle active"
        hint="Si activée, l'action déclenche le gain d'XP. Sinon, la règle est ignorée."
      />
    </FormSheet>
  );
}
