import { useState } from 'react';
import { View } from 'react-native';

import { cataloguing } from '../../../api/cataloguing';
import { places } from '../../../api/places';
import { Button } from '../../../components/buttons/Button';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { layout } from '../../../theme/texts';
import { Colors } from '../../../theme/tokens';
import { FullPageSheet } from './FullPageSheet';

/** Whose books are scanned: those of a relay point (its id), of the head office, or the member's own. */
type Destination = number | 'office' | 'own';

interface Props {
  visible: boolean;
  onClose: () => void;
  /** The button stays busy until the promise is settled. */
  onStarted: () => Promise<unknown>;
}

/** Keeps title and destination while it is closed. */
export function NewInventorySheet({ visible, onClose, onStarted }: Props) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const { data: depots = [] } = useRecord(['open depots'], () => places.openDepots());
  const [title, setTitle] = useState('Session inventaire');
  const [destination, setDestination] = useState<Destination>('office');

  const start = async () => {
    const answer = await send(
      async () => {
        const started = await cataloguing.startSession({
          title,
          depotId: typeof destination === 'number' ? destination : null,
          isOrgCenter: destination === 'office',
        });
        if (started.success) await onStarted();
        return started;
      },
      { failure: { cut: 'Erreur lors du démarrage' } },
    );
    if (!answer) return;
    onClose();
    showToast('Session démarrée !');
  };
  const choice = (each: Destination) => ({
    mark: 'endRing' as const,
    markColor: Colors.green,
    role: 'button' as const,
    isChosen: each === destination,
    onPress: () => setDestination(each),
  });
  return (
    <FullPageSheet
      visible={visible}
      title="Nouvelle session"
      closeLabel="Annuler"
      onClose={onClose}
      footer={<Button label="Démarrer" loading={isBusy()} onPress={start} />}
    >
      <Input
        label="Titre de la session"
        placeholder="ex : Inventaire dépôt Analakely"
        value={title}
        onChangeText={setTitle}
      />
      <View style={layout.stack}>
        <FieldLabel>Centre concerné</FieldLabel>
        <ChoiceRow
          {...choice('office')}
          icon="home"
          title="Tezi Varandel"
          detail="Siège de l'organisation (défaut)"
          accessibilityLabel="Sélectionner Tezi Varandel comme centre concerné"
        />
        <ChoiceRow
          {...choice('own')}
          icon="book"
          title="Bibliothèque perso"
          accessibilityLabel="Aucun dépôt, bibliothèque perso"
        />
        {depots.length > 0 && <FieldLabel>Ou un Point Relais :</FieldLabel>}
        {depots.map(({ id, name, address }) => (
          <ChoiceRow
            {...choice(id)}
            key={id}
            icon="map-pin"
            title={name}
            detail={address}
            accessibilityLabel={`Sélectionner le dépôt ${name}`}
          />
        ))}
      </View>
    </FullPageSheet>
  );
}
