import { useState } from 'react';
import { Text, View } from 'react-native';

import { rewards as calls, type GameDefinition } from '../../../api/rewards';
import { Button } from '../../../components/buttons/Button';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ask } from '../../../feedback/ask';
import { useSend } from '../../../hooks/useSend';
import { texts } from '../../../theme/texts';
import { haptic } from '../../../utils/haptic';
import { EntryCard, EntryHead, EntryPills, NETWORK_ERROR, NoEntries } from './entries';
import type { GameOpening } from './gameForm';
import { GameSheet } from './GameSheet';
import type { GameRecord } from './useGameData';

export function GamesTab({ games }: { games: GameRecord<'games'> }) {
  const { data: rows = [], change } = games;
  const { send, isBusy } = useSend();
  const [opening, setOpening] = useState<GameOpening | null>(null);
  const open = (game?: GameDefinition) => {
    void haptic('light');
    setOpening({ game });
  };
  const changeRow = (code: string, changes: Partial<GameDefinition>) =>
    change((known) => known.map((game) => (game.code === code ? { ...game, ...changes } : game)));

  const publish = async ({ code, is_published }: GameDefinition, isPublished: boolean) => {
    void haptic('light');
    changeRow(code, { is_published: isPublished ? 1 : 0 });
    const answer = await send(() => calls.publish(code, isPublished), {
      key: `publish ${code}`,
      done: isPublished ? "Jeu publié sur l'accueil" : "Jeu masqué de l'accueil",
      refusal: 'Erreur lors de la publication',
      failure: () => NETWORK_ERROR,
    });
    if (!answer) changeRow(code, { is_published });
  };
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
      {rows.map((game) => (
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
            isOn={!!game.is_published}
            disabled={isBusy(`publish ${game.code}`)}
            accessibilityLabel={`Publier le jeu ${game.title}`}
            onChange={(isPublished) => void publish(game, isPublished)}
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
          <Text numberOfLines={2} style={texts.small}>
            {description}
          </Text>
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
