import { View } from 'react-native';

import { Button } from '../../../../components/buttons/Button';
import { Notice } from '../../../../components/notices/Notice';
import { layout } from '../../../../theme/texts';

interface Props {
  record: { failure: string | null; retry: () => void };
}

export const PanelFailure = ({ record: { failure, retry } }: Props) => (
  <View role="alert" style={layout.stack}>
    <Notice tone="danger" icon="alert-circle" text={failure} />
    <Button look="outline" size="card" label="Réessayer" onPress={retry} />
  </View>
);
