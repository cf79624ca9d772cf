import { useState } from 'react';
import { Text, View } from 'react-native';

import { rewards as calls, type XpRule } from '../../../api/rewards';
import { Button } from '../../../components/buttons/Button';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ShortText } from '../../../components/texts/ShortText';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { useToggle } from '../../../hooks/useToggle';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { haptic } from '../../../utils/haptic';
import { EntryCard, NETWORK_ERROR, NoEntries } from './entries';
import { groupXpRulesByCategory } from './entryRules';
import type { GameRecord } from './useGameData';
import { XpRuleSheet, type XpRuleOpening } from './XpRuleSheet';

export function XpRulesTab({ rules }: { rules: GameRecord<'xpRules'> }) {
  const { data: rows = [], change } = rules;
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [opening, setOpening] = useState<XpRuleOpening | null>(null);
  const open = (rule?: XpRule) => {
    void haptic('light');
    setOpening({ rule });
  };
  const activity = useToggle({
    said: (key) => !!rows.find((rule) => rule.rule_key === key)?.is_active,
    saidAt: rules.answer,
    send: async (key, isActive) => {
      const answer = await calls.switchXpRule(key, !!isActive);
      if (answer.success) showToast(isActive ? 'Règle XP activée' : 'Règle XP désactivée');
      return answer;
    },
    refusal: 'Erreur lors de la mise à jour',
    failure: () => NETWORK_ERROR,
  });
  const shown = rows.map((rule) => ({ ...rule, is_active: activity.isOn(rule.rule_key) }));
  const remove = async (key: string) => {
    const answer = await send(() => calls.removeXpRule(key), {
      key,
      done: 'Règle XP supprimée',
      refusal: 'Erreur lors de la suppression',
      failure: () => NETWORK_ERROR,
    });
    if (answer) change((known) => known.filter((rule) => rule.rule_key !== key));
  };
  const askToRemove = ({ rule_key: key, name }: XpRule) => {
    void haptic('warning');
    ask(
      'Supprimer la règle XP ?',
      `La règle « ${name || key} » sera définitivement supprimée. Les membres ne gagneront plus d'XP pour cette action.`,
      { yes: 'Supprimer', onYes: () => remove(key), isDestructive: true },
    );
  };
  return (
    <>
      <SectionTitle>Règles XP</SectionTitle>
      <Button
        look="tinted"
        icon="plus"
        label="Créer une règle XP"
        accessibilityLabel="Créer une nouvelle règle XP"
        onPress={() => open()}
      />
      {rows.length === 0 && (
        <NoEntries
          record={rules}
          icon="zap"
          text="Aucune règle XP configurée. Créez votre première règle."
        />
      )}
      {groupXpRulesByCategory(shown).map((group) => (
        <View key={group.category} style={styles.group}>
          <SectionTitle look="capitals" level={3}>
            {group.category}
          </SectionTitle>
          {group.rules.map((rule) => (
            <EntryCard
              key={rule.rule_key}
              actions={{
                name: `la règle XP ${rule.name}`,
                isBusy: isBusy(rule.rule_key),
                onEdit: () => open(rule),
                onRemove: () => askToRemove(rule),
              }}
            >
              <RuleFacts
                rule={rule}
                category={group.category}
                isSwitching={activity.isSending(rule.rule_key)}
                onToggle={() => {
                  void haptic('light');
                  activity.toggle(rule.rule_key);
                }}
              />
            </EntryCard>
          ))}
        </View>
      ))}
      <XpRuleSheet opening={opening} onClose={() => setOpening(null)} />
    </>
  );
}

interface FactsProps {
  rule: XpRule;
  category: string;
  isSwitching: boolean;
  onToggle: () => void;
}

function RuleFacts({ rule, category, isSwitching, onToggle }: FactsProps) {
  const { rule_key: key, name, description, source_type: source } = rule;
  const isActive = !!rule.is_active;
  const points = Number(rule.xp_points) || 0;
  return (
    <>
      <View
        accessible
        role="group"
        accessibilityLabel={`Règle XP ${name || key}, ${points} points, catégorie ${category}, ${isActive ? 'active' : 'inactive'}`}
        style={styles.line}
      >
        <View style={layout.fill}>
          <Text style={texts.strong}>{name}</Text>
          <Text style={texts.fine}>{key}</Text>
          {description ? (
            <ShortText lines={1} style={texts.small}>
              {description}
            </ShortText>
          ) : null}
        </View>
        <StatusBadge label={`+${points} XP`} icon="zap" variant="gold" />
      </View>
      <SwitchRow
        label=""
        hint={source ? `source : ${source}` : undefined}
        isOn={isActive}
        disabled={isSwitching}
        accessibilityLabel={`${isActive ? 'Désactiver' : 'Activer'} la règle XP ${name}`}
        onChange={onToggle}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  group: { gap: 10 },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
}));
