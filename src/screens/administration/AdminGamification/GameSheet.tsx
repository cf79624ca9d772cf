import { View } from 'react-native';

import { games as calls } from '../../../api/games';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { DecisionSheet } from '../shared/DecisionSheet';
import { useSheetForm } from '../shared/useSheetForm';
import { EntryField, NETWORK_ERROR } from './entries';
import {
  GAME_ICONS,
  GAME_TYPES,
  PROGRESS_TYPES,
  gameOf,
  gameValues,
  rewardsOf,
  type GameOpening,
} from './gameForm';
import { IconChoice } from './IconChoice';
import { RewardRows } from './RewardRows';
import { useRewards } from './useRewards';

export function GameSheet({
  opening,
  onClose,
}: {
  opening: GameOpening | null;
  onClose: () => void;
}) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [form, change] = useSheetForm(opening, gameValues);
  const rewards = useRewards(opening);
  const isNew = !opening?.game;
  const isSending = isBusy();

  const save = async () => {
    const game = gameOf(form);
    if (typeof game === 'string') {
      void haptic('error');
      return showToast(game, 'error');
    }
    const known = opening?.game?.code;
    const answer = await send(
      async () => {
        const saved = await (known === undefined
          ? calls.create(game)
          : calls.update({ ...game, code: known }));
        // Rewards that could not be read are left as they are.
        if (!saved.success || rewards.state === 'unread') return saved;
        const kept = await calls
          .saveRewards(known ?? game.code, rewardsOf(rewards.rows))
          .catch(() => null);
        if (!kept?.success) showToast('Récompenses non sauvegardées', 'error');
        return saved;
      },
      {
        done: isNew ? 'Jeu créé' : 'Jeu mis à jour',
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
      title={isNew ? 'Nouveau jeu' : 'Éditer le jeu'}
      closeLabel="Fermer le formulaire"
      confirm={{
        label: isNew ? 'Créer' : 'Enregistrer',
        accessibilityLabel: isNew ? 'Créer le jeu' : 'Enregistrer les modifications',
        loading: isSending,
        // Saved before they are there, the stored rewards would be replaced by none.
        disabled: rewards.state === 'loading',
        onPress: save,
      }}
      onClose={onClose}
    >
      <EntryField
        isSending={isSending}
        label="Code"
        required
        isKey
        isLocked={!isNew}
        placeholder="ex : summer-10, malagasy-3"
        hint="Minuscules, chiffres et tirets. Unique et immuable après création."
        value={form.code}
        onChange={(code) => change({ code })}
      />
      <EntryField
        isSending={isSending}
        label="Titre"
        required
        placeholder="ex : Défi été — 10 livres"
        value={form.title}
        onChange={(title) => change({ title })}
      />
      <EntryField
        isSending={isSending}
        label="Description"
        isLong
        placeholder="Court texte affiché sous le titre"
        value={form.description}
        onChange={(description) => change({ description })}
      />
      <KeyChoice
        title="Type de jeu"
        spoken="Type"
        keys={GAME_TYPES}
        chosen={form.type}
        disabled={isSending}
        onChoose={(type) => change({ type })}
      />
      <KeyChoice
        title="Calcul de progression"
        spoken="Progression"
        keys={PROGRESS_TYPES}
        chosen={form.progress}
        disabled={isSending}
        onChoose={(progress) => change({ progress })}
      />
      <IconChoice
        icons={GAME_ICONS}
        chosen={form.icon}
        disabled={isSending}
        onChoose={(icon) => change({ icon })}
      />
      <View style={styles.pair}>
        <View style={styles.half}>
          <EntryField
            isSending={isSending}
            label="Objectif"
            isNumber
            placeholder="10"
            value={form.target}
            onChange={(target) => change({ target })}
          />
        </View>
        <View style={styles.half}>
          <EntryField
            isSending={isSending}
            label="Unité"
            placeholder="livres, jours..."
            value={form.unit}
            onChange={(unit) => change({ unit })}
          />
        </View>
      </View>
      <EntryField
        isSending={isSending}
        label="Récompense (label)"
        placeholder="ex : Badge Lecteur estival"
        value={form.reward}
        onChange={(reward) => change({ reward })}
      />
      <SwitchRow
        label="Publier immédiatement"
        hint="Si activé, le jeu sera visible sur l'accueil des membres."
        isOn={form.isPublished}
        disabled={isSending}
        onChange={(isPublished) => {
          void haptic('light');
          change({ isPublished });
        }}
      />
      <RewardRows rewards={rewards} isSending={isSending} />
    </DecisionSheet>
  );
}

interface ChoiceProps<Key extends string> {
  title: string;
  spoken: string;
  keys: readonly Key[];
  chosen: Key;
  disabled: boolean;
  onChoose: (key: Key) => void;
}

/** The service's own words: whoever defines games knows them. */
const KeyChoice = <Key extends string>({
  title,
  spoken,
  keys,
  chosen,
  disabled,
  onChoose,
}: ChoiceProps<Key>) => (
  <ChipGroup
    title={title}
    isRow
    role="radio"
    options={keys.map((key) => ({ key, label: key, accessibilityLabel: `${spoken} ${key}` }))}
    chosen={chosen}
    disabled={disabled}
    onPress={(key) => {
      void haptic('select');
      onChoose(key);
    }}
  />
);

const styles = themedStyles(() => ({
  pair: { flexDirection: 'row', gap: Spacing.sm },
  half: { flex: 1 },
}));
