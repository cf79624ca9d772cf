import { Text } from 'react-native';

import type { User } from '../../../api/auth';
import { members } from '../../../api/members';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useSend } from '../../../hooks/useSend';
import { layout, texts } from '../../../theme/texts';
import { displayNamesOf } from './displayNames';

interface Props {
  visible: boolean;
  user: User;
  onClose: () => void;
}

export function DisplayNamePicker({ visible, user, onClose }: Props) {
  const { send, isBusy } = useSend();
  const names = displayNamesOf(user.name);

  const choose = async (pseudo: string) => {
    const answer = await send(() => members.updateMe({ pseudo }), {
      done: 'Display name mis à jour !',
    });
    if (answer) onClose();
  };
  return (
    <BottomSheet
      visible={visible}
      title="Choisir un display name"
      maxHeight="80%"
      showCloseBtn={false}
      onClose={onClose}
      bodyStyle={layout.stack}
      footer={<OutlineButton label="Annuler" disabled={isBusy()} onPress={onClose} />}
    >
      <Text style={texts.muted}>
        Votre display name remplace votre nom complet sur votre profil public. Choisissez parmi ces
        combinaisons issues de votre nom :
      </Text>
      {names.length === 0 && (
        <Text style={texts.body}>Ajoutez d’abord votre nom complet dans votre profil.</Text>
      )}
      {names.map((name) => (
        <ChoiceRow
          key={name}
          title={name}
          isChosen={name === user.pseudo}
          mark="check"
          disabled={isBusy()}
          accessibilityLabel={`Choisir ${name} comme display name`}
          onPress={() => void choose(name)}
        />
      ))}
    </BottomSheet>
  );
}
