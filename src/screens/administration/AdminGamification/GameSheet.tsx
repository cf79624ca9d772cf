import { View } from 'react-native';

import { rewards as calls, type GameDefinition } from '../../../api/rewards';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { useToast } from '../../../feedback/useToast';
import { layout } from '../../../theme/texts';
import { EntryField } from './entries';
import {
  GAME_ICONS,
  GAME_TYPES,
  PROGRESS_TYPES,
  USUAL_PROGRESS,
  gameOf,
  gameRefusal,
  gameValues,
  rewardsOf,
  type GameOpening,
} from './gameForm';
import { IconChoice } from './IconChoice';
import { KeyChoice } from './KeyChoice';
import { RewardRows } from './RewardRows';
import { useEntrySheet } from './useEntrySheet';
import { useRewards } from './useRewards';

const savedFields = (game: GameDefinition) => gameOf(gameValues({ game }));

interface Props {
  opening: GameOpening | null;
  onClose: () => void;
}

export function GameSheet({ opening, onClose }: Props) {
  const { showToast } = useToast();
  const sheet = useEntrySheet(opening, gameValues, onClose);
  const rewards = useRewards(opening);
  const isNew = !opening?.game;

  const save = () => {
    const typed = gameOf(sheet.form);
    const refusal = gameRefusal(typed);
    if (refusal) return sheet.refuse(refusal);
    const before = opening?.game;
    return sheet.submit(
      async () => {
        const saved = await (before
          ? calls.update(before.code, { before, typed, fieldsOf: savedFields })
          : calls.create(typed));
        // Untouched rewards are not sent: a colleague may have changed them meanwhile.
        if (!saved.success || (before && !rewards.isTyped)) return saved;
        const kept = await calls
          .saveRewards(before?.code ?? typed.code, rewardsOf(rewards.rows))
          .catch(() => null);
        if (!kept?.success) showToast('Récompenses non sauvegardées', 'error');
        return saved;
      },
      isNew ? 'Jeu créé' : 'Jeu mis à jour',
    );
  };

  return (
    <FormSheet
      visible={opening !== null}
      locked={false}
      title={isNew ? 'Nouveau jeu' : 'Éditer le jeu'}
      closeLabel="Fermer le formulaire"
      confirm={{
        label: isNew ? 'Créer' : 'Enregistrer',
        accessibilityLabel: isNew ? 'Créer le jeu' : 'Enregistrer les modifications',
        loading: sheet.isSending,
        onPress: save,
      }}
      onClose={onClose}
    >
      <EntryField
        {...sheet.text('code')}
        label="Code"
        required
        isKey
        isLocked={!isNew}
        placeholder="ex : summer-10, malagasy-3"
        hint="Minuscules, chiffres et tirets. Unique et immuable après création."
      />
      <EntryField
        {...sheet.text('title')}
        label="Titre"
        required
        placeholder="ex : Défi été — 10 livres"
      />
      <EntryField
        {...sheet.text('description')}
        label="Description"
        isLong
        placeholder="Court texte affiché sous le titre"
      />
      <KeyChoice {...sheet.choice('type')} title="Type de jeu" spoken="Type" keys={GAME_TYPES} />
      <KeyChoice
        {...sheet.choice('progress')}
        title="Calcul de progression"
        spoken="Progression"
        keys={PROGRESS_TYPES}
        usual={USUAL_PROGRESS}
      />
      <IconChoice {...sheet.choice('icon')} icons={GAME_ICONS} />
      <View style={layout.columns}>
        <View style={layout.fill}>
          <EntryField {...sheet.text('target')} label="Objectif" isNumber placeholder="10" />
        </View>
        <View style={layout.fill}>
          <EntryField {...sheet.text('unit')} label="Unité" placeholder="livres, jours..." />
        </View>
      </View>
      <EntryField
        {...sheet.text('reward')}
        label="Récompense (label)"
        placeholder="ex : Badge Lecteur estival"
      />
      <SwitchRow
        {...sheet.toggle('isPublished')}
        label="Publier immédiatement"
        hint="Si activé, le jeu sera visible sur l'accueil des membres."
      />
      <RewardRows rewards={rewards} isSending={sheet.isSending} />
    </FormSheet>
  );
}
