import { useState } from 'react';
import { Text, View } from 'react-native';

import { rewards as calls, type GameDefinition } from '../../../api/rewards';
import { Button } from '../../../components/buttons/Button';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ShortText } from '../../../components/texts/ShortText';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { useToggle } from '../../../hooks/useToggle';
import { texts } from '../../../theme/texts';
import { haptic } from '../../../utils/haptic';
import { EntryCard, EntryHead, EntryPills, NETWORK_ERROR, NoEntries } from './entries';
import type { GameOpening } from './gameForm';
import { GameSheet } from './GameSheet';
import type { GameRecord } from './useGameData';

export function GamesTab({ games }: { games: GameRecord<'games'> }) {
  const { data: rows = [], change } = games;
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [opening, setOpening] = useState<GameOpening | null>(null);
  const open = (game?: GameDefinition) => {
    void haptic('light');
    setOpening({ game });
  };
  const publishing = useToggle({
    said: (code) => !!rows.find((game) => game.code === code)?.is_published,
    saidAt: games.answer,
    send: async (code, isPublished) => {
      const answer = await calls.publish(code, !!isPublished);
      if (answer.success)
        showToast(isPublished ? "Jeu publié sur l'accueil" : "Jeu masqué de l'accueil");
      return answer;
    },
    refusal: 'Erreur lors de la publication',
    failure: () => NETWORK_ERROR,
  });
  const shown = rows.map((game) => ({ ...game, is_published: publishing.isOn(game.code) }));
  const remove = async (code: string) => {
    const answer = await send(() => calls.remove(code), {
      key: code,
      done: 'Jeu supprimé',
      refusal: 'Erreur lors de la suppression',
      failure: () => NETWORK_ERROR,
    });
    if (answer) change((known) => known.filter((game) => game.code !== code));
  };
  const askToRemove = ({ code, title }: GameDefinition) => {
    void haptic('warning');
    ask('Supprimer ?', `Le jeu « ${title} » sera définitivement supprimé.`, {
      yes: 'Supprimer',
      onYes: () => remove(code),
      isDestructive: true,
      by: 'phone',
    });
  };
  return (
    <>
      <SectionTitle>Défis de lecture</SectionTitle>
      {rows.length === 0 && (
        <NoEntries
          record={games}
          icon="trophy"
          text="Aucun jeu configuré. Créez votre premier jeu."
        />
      )}
      {shown.map((game) => (
        <EntryCard
          key={game.code}
          actions={{
            name: `le jeu ${game.title}`,
            isBusy: isBusy(game.code),
            onEdit: () => open(game),
            onRemove: () => askToRemove(game),
          }}
        >
          <GameFacts game={game} />
          <SwitchRow
            label="Publier sur l'accueil"
            hint="Afficher ce jeu sur le HomeScreen des membres"
            isOn={game.is_published}
            disabled={publishing.isSending(game.code)}
            accessibilityLabel={`Publier le jeu ${game.title}`}
            onChange={() => {
              void haptic('light');
              publishing.toggle(game.code);
            }}
          />
        </EntryCard>
      ))}
      <Button
        look="tinted"
        icon="plus"
        label="Créer un jeu"
        accessibilityLabel="Créer un nouveau jeu"
        onPress={() => open()}
      />
      <GameSheet opening={opening} onClose={() => setOpening(null)} />
    </>
  );
}

function GameFacts({ game }: { game: GameDefinition }) {
  const { title, description, icon_name, game_type, progress_type, reward_label: reward } = game;
  const isPublished = !!game.is_published;
  return (
    <>
      <EntryHead icon={icon_name} title={title}>
        {description ? (
          <ShortText lines={2} style={texts.small}>
            {description}
          </ShortText>
        ) : null}
      </EntryHead>
      <EntryPills>
        {game_type ? <StatusBadge label={game_type} variant="info" /> : null}
        {progress_type ? <StatusBadge label={progress_type} /> : null}
        {isPublished ? (
          <StatusBadge label="Publié" icon="check" variant="success" />
        ) : (
          <StatusBadge label="Brouillon" />
        )}
      </EntryPills>
      <View>
        <Text style={texts.small}>{`Objectif : ${game.target ?? ''} ${game.unit ?? ''}`}</Text>
        {reward ? <Text style={texts.small}>{`Récompense : ${reward}`}</Text> : null}
      </View>
    </>
  );
}
