import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import { events, type Event } from '../../../api/events';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useToast } from '../../../feedback/useToast';
import { useStillHere } from '../../../hooks/useStillHere';
import { shareTable } from '../../../platform/device/shareTable';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';

export function Administration({ event }: { event: Event }) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { uuid, title } = event;
  const isStillHere = useStillHere();

  const exportAttendees = () =>
    events
      .exportAttendees(uuid)
      .then((csv) =>
        isStillHere()
          ? shareTable({ title: `Participants — ${title || 'événement'}`, csv })
          : undefined,
      )
      .catch((error: Error) => showToast(error.message || 'Export échoué', 'error'));
  return (
    <Card style={styles.box}>
      <View style={layout.row}>
        <Icon name="settings" size={18} />
        <SectionTitle style={layout.fill}>Administration</SectionTitle>
      </View>
      <Button
        look="outline"
        icon="edit"
        label="Modifier l'événement"
        accessibilityLabel={`Modifier l'événement « ${title} »`}
        onPress={() => navigation.navigate('EventForm', { event })}
      />
      <Button
        look="outline"
        icon="image"
        label="Ajouter des photos"
        accessibilityLabel="Ajouter des photos à l’événement"
        onPress={() => navigation.navigate('EventForm', { event, addPhotos: true })}
      />
      <Button
        look="done"
        icon="bar-chart-2"
        label="Exporter la liste CSV"
        accessibilityLabel="Exporter la liste des inscrits en CSV"
        onPress={exportAttendees}
      />
    </Card>
  );
}

const styles = themedStyles(() => ({
  box: { gap: 12, borderColor: Colors.goldBorder },
}));
