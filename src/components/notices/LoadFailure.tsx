import { Text, View } from 'react-native';

import { layout, texts } from '../../theme/texts';
import { Button } from '../buttons/Button';

interface Props {
  /** As `useRecord` gives it. */
  record: { failure: string | null; retry: () => void };
}

/** Stands in a part of a page whose records did not come. A whole page has `RecordNotice`. */
export const LoadFailure = ({ record: { failure, retry } }: Props) => (
  <View style={[layout.stack, { alignItems: 'center' }]}>
    <Text style={[texts.muted, texts.centred]}>{failure}</Text>
    <Button look="outline" size="card" label="Réessayer" onPress={retry} />
  </View>
);
