import { useNavigation } from '@react-navigation/native';
import type { StyleProp, ViewStyle } from 'react-native';

import { Button } from '../../../components/buttons/Button';

interface Props {
  depotId?: number;
  depotName?: string;
  style?: StyleProp<ViewStyle>;
}

export function TransfersButton({ depotId, depotName, style }: Props) {
  const navigation = useNavigation();
  return (
    <Button
      size="card"
      look="outline"
      icon="refresh-cw"
      label="Gérer mes transferts"
      onPress={() => navigation.navigate('RelayTransfer', { depotId, depotName })}
      style={style}
    />
  );
}
