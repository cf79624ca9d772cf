import { Text, View } from 'react-native';

import { layout, texts } from '../../theme/texts';
import { Button } from '../buttons/Button';

interface Props {
  record: { failure: string | null; retry: () => void };
}

/** For a section of a page; a whole page has `RecordNotice`. */
export const LoadFailure = ({ record: { failure, retry } }: Props) => (
  <View style={[layout.stack, { alignItems: 'center' }]}>
    <Text style={[texts.muted, texts.centred]}>{failure}</Text>
    <Button look="outline" size="card" label="Réessayer" onPress={retry} />
  </View>
);
