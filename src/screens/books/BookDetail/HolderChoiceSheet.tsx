import { View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { useSheetState } from '../../../hooks/useSheetEntries';
import { layout } from '../../../theme/texts';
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

export function HolderChoiceSheet({ visible, bookTitle, onClosed, ...form }: Props) {
  return (
    <PageSheet
      visible={visible}
      title="Contacter un détenteur"
      bookTitle={bookTitle}
      onClose={form.onClose}
      onClosed={onClosed}
    >
      <HolderForm {...form} />
    </PageSheet>
  );
}

function holderDetail({ contactType, isVirtual, copyCount, sampleState }: ContactableHolder) {
  if (contactType === 'org') return "Siège Tezi Varandel — voir les coordonnées de l'équipe";
  if (contactType === 'depot') return 'Voir les coordonnées du point relais';
  if (isVirtual) return 'Voir les coordonnées';
  if (copyCount > 1) return `${copyCount} exemplaires chez ce détenteur`;
  return sampleState ? `État : ${sampleState}` : 'Détenteur de ce livre';
}

type FormProps = Pick<Props, 'holders' | 'isLoading' | 'onChosen' | 'onClose'>;

function HolderForm({ holders, isLoading, onChosen, onClose }: FormProps) {
  const [chosenUuid, setChosen] = useSheetState<string | null>('holder', () => null);
  const chosen = holders.find(({ uuid }) => uuid === chosenUuid);
  return (
    <>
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
      <View style={layout.stack}>
        <Button
          icon="message-circle"
          label="Continuer"
          accessibilityLabel="Ouvrir la conversation ou les coordonnées du détenteur sélectionné"
          disabled={!chosen}
          loading={isLoading}
          onPress={() => chosen && onChosen(chosen)}
        />
        <Button
          look="outline"
          label="Annuler"
          accessibilityLabel="Annuler et fermer la sélection du détenteur"
          onPress={onClose}
        />
      </View>
    </>
  );
}
