import { useState } from 'react';
import { Text } from 'react-native';

import type { BadgeCatalogEntry } from '../../../api/badges';
import { rewards as calls } from '../../../api/rewards';
import { Button } from '../../../components/buttons/Button';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { PageNotice } from '../../../components/pages/PageNotice';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ShortText } from '../../../components/texts/ShortText';
import { ask } from '../../../feedback/ask';
import { useSend } from '../../../hooks/useSend';
import { texts } from '../../../theme/texts';
import { Colors } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { BadgeSheet, type BadgeOpening } from './BadgeSheet';
import { EntryCard, EntryHead, EntryPills, NETWORK_ERROR, NoEntries } from './entries';
import { rarityTone } from './entryRules';
import type { GameRecord } from './useGameData';

export function BadgesTab({ badges }: { badges: GameRecord<'badges'> }) {
  const { data: rows = [], error, change } = badges;
  const { send, isBusy } = useSend();
  const [opening, setOpening] = useState<BadgeOpening | null>(null);
  const open = (badge?: BadgeCatalogEntry) => {
    void haptic('light');
    setOpening({ badge });
  };

  const remove = async (key: string) => {
    const answer = await send(() => calls.removeBadge(key), {
      key,
      done: 'Badge supprimé',
      refusal: 'Erreur lors de la suppression',
      failure: () => NETWORK_ERROR,
    });
    if (answer) change((known) => known.filter((badge) => badge.badge_key !== key));
  };
  const askToRemove = ({ badge_key: key, name }: BadgeCatalogEntry) => {
    void haptic('warning');
    ask(
      'Supprimer le badge ?',
      `Le badge « ${name || key} » sera définitivement supprimé. Les membres l'ayant débloqué perdront aussi la ligne user_badges (cascade FK).`,
      { yes: 'Supprimer', onYes: () => remove(key), isDestructive: true, by: 'phone' },
    );
  };
  return (
    <>
      <SectionTitle>Badges</SectionTitle>
      {error ? (
        <PageNotice
          icon="alert-triangle"
          color={Colors.danger}
          text={`Erreur: ${error.message || 'Erreur inconnue'}`}
        >
          <Text style={texts.small}>Vérifiez la console pour plus de détails.</Text>
        </PageNotice>
      ) : rows.length === 0 ? (
        <NoEntries
          record={badges}
          icon="award"
          text="Aucun badge dans le catalogue. Créez votre premier badge."
        />
      ) : (
        rows.map((badge) => (
          <EntryCard
            key={badge.badge_key}
            actions={{
              name: `le badge ${badge.name}`,
              isBusy: isBusy(badge.badge_key),
              onEdit: () => open(badge),
              onRemove: () => askToRemove(badge),
            }}
          >
            <BadgeFacts badge={badge} />
          </EntryCard>
        ))
      )}
      <Button
        look="tinted"
        icon="plus"
        label="Créer un badge"
        accessibilityLabel="Créer un nouveau badge"
        onPress={() => open()}
      />
      <BadgeSheet opening={opening} onClose={() => setOpening(null)} />
    </>
  );
}

function BadgeFacts({ badge }: { badge: BadgeCatalogEntry }) {
  const { badge_key: key, name, description, icon, rarity } = badge;
  const tone = rarityTone(badge);
  return (
    <>
      <EntryHead icon={icon} tone={tone} title={name}>
        <Text style={texts.fine}>{key}</Text>
      </EntryHead>
      {description ? (
        <ShortText lines={2} style={texts.small}>
          {description}
        </ShortText>
      ) : null}
      <EntryPills>
        <StatusBadge label={rarity || 'common'} variant={tone} />
        <StatusBadge label={`+${Number(badge.xp_reward) || 0} XP`} icon="zap" variant="gold" />
      </EntryPills>
    </>
  );
}
