import { useState } from 'react';

import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { conditionText } from '../../../utils/conditionText';
import { Question } from '../shared/Question';
import type { ContactableHolder } from './contactableHolders';
import { PageSheet } from './PageSheet';

interface Props {
  visible: boolean;
  bookTitle: string;
  holders: ContactableHolder[];
  isLoading: boolean;
  onChosen: (holder: ContactableHolder) => Promise<void>;
  onClose: () => void;
  onClosed: () => void;
}

function holderDetail({ contactType, isVirtual, copyCount, sampleState }: ContactableHolder) {
  if (contactType === 'org') return "Siège Tezi Varandel — voir les coordonnées de l'équipe";
  if (contactType === 'depot') return 'Voir les coordonnées du point relais';
  if (isVirtual) return 'Voir les coordonnées';
  if (copyCount > 1) return `${copyCount} exemplaires chez ce détenteur`;
  return sampleState ? `État : ${conditionText(sampleState)}` : 'Détenteur de ce livre';
}

export function HolderChoiceSheet({ holders, isLoading, onChosen, ...sheet }: Props) {
  const [chosenUuid, setChosen] = useState<string | null>(null);
  const chosen = holders.find(({ uuid }) => uuid === chosenUuid);
  return (
    <PageSheet
      {...sheet}
      title="Contacter un détenteur"
      onClosed={() => {
        setChosen(null);
        sheet.onClosed();
      }}
      footer={
        <ConfirmButtons
          icon="message-circle"
          label="Continuer"
          accessibilityLabel="Ouvrir la conversation ou les coordonnées du détenteur sélectionné"
          confirmFlex={2}
          disabled={!chosen}
          loading={isLoading}
          onPress={() => chosen && onChosen(chosen)}
          cancelAccessibilityLabel="Annuler et fermer la sélection du détenteur"
          onCancel={sheet.onClose}
        />
      }
    >
      <Question
        title="Choisir le détenteur"
        answersLabel="Choix du détenteur à contacter"
        hint={!chosen && 'Sélectionnez le détenteur à contacter pour discuter de cet ouvrage.'}
      >
        {holders.map((holder) => (
          <ChoiceRow
            key={holder.uuid}
            title={holder.name}
            detail={holderDetail(holder)}
            accessibilityLabel={`${holder.name} — ${holderDetail(holder)}`}
            isChosen={holder === chosen}
            onPress={() => setChosen(holder.uuid)}
          />
        ))}
      </Question>
    </PageSheet>
  );
}
