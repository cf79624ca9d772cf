import { useState } from 'react';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { Input } from '../../../components/inputs/Input';
import { DestinationList } from './DestinationList';
import { FullSheet } from './FullSheet';
import type { Destination, Inventory } from './useInventory';

interface Props {
  inventory: Inventory;
  isOpen: boolean;
  onClose: () => void;
}

/** Keep it in the page: what was chosen is still there when it opens again. */
export function NewSessionSheet({ inventory, isOpen, onClose }: Props) {
  const { depots, isBusy, run, start } = inventory;
  const [title, setTitle] = useState('Session inventaire');
  const [destination, setDestination] = useState<Destination>('office');
  if (!isOpen) return null;

  const startSession = () =>
    run(async () => {
      if (await start(title, destination)) onClose();
    });
  return (
    <FullSheet
      title="Nouvelle session"
      closeLabel="Annuler"
      onClose={onClose}
      footer={<GoldButton label="Démarrer" loading={isBusy} onPress={startSession} />}
    >
      <Input
        label="Titre de la session"
        placeholder="ex : Inventaire dépôt Analakely"
        value={title}
        onChangeText={setTitle}
      />
      <DestinationList depots={depots} chosen={destination} onChoose={setDestination} />
    </FullSheet>
  );
}
