import { type RouteProp, StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { isAdmin } from '../../../api/auth';
import { events, type Event } from '../../../api/events';
import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { FormScreen } from '../../../components/pages/FormScreen';
import { RecordPlaceholder } from '../../../components/pages/RecordPlaceholder';
import { useRecord } from '../../../hooks/useRecord';
import { useAuth } from '../../../session/AuthProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { InfoFields } from './InfoFields';
import { PhotoFields } from './PhotoFields';
import { useEventForm } from './useEventForm';

const EDIT_TITLE = "Modifier l'événement";

export function EventFormScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'EventForm'>>();
  const { user } = useAuth();
  const mayManage = isAdmin(user);
  const uuid = params?.event?.uuid;
  // Saving sends all fields. They start from the event as it is now: an older record would undo changes.
  const record = useRecord(['events', 'to edit', uuid], () => events.get(uuid!), {
    enabled: mayManage && !!uuid,
    onlyNew: true,
  });
  const { data } = record;
  const navigation = useNavigation();
  useEffect(() => {
    if (!mayManage) navigation.dispatch(StackActions.popTo('MainTabs'));
  }, [mayManage, navigation]);

  if (!mayManage) return null;
  if (!uuid || data) return <EventForm event={data ?? null} isForPhotos={!!params?.addPhotos} />;
  return <RecordPlaceholder title={EDIT_TITLE} record={record} />;
}

interface Props {
  event: Event | null;
  isForPhotos: boolean;
}

function EventForm({ event, isForPhotos }: Props) {
  const [tab, setTab] = useState<'info' | 'photos'>(isForPhotos ? 'photos' : 'info');
  const { form, photos, setPhotos, isPreparing, isUploading, isClosed, ...editor } =
    useEventForm(event);
  const { title, date, location } = form.values;
  const action = event ? 'Enregistrer les modifications' : "Publier l'événement";
  const tabs = [
    { key: 'info', label: 'Infos', icon: 'info', accessibilityLabel: 'Onglet Infos' },
    {
      key: 'photos',
      label: photos.length > 0 ? `Photos (${photos.length})` : 'Photos',
      icon: 'image',
      accessibilityLabel: 'Onglet Photos',
      disabled: !title.trim() || !date || !location,
    },
  ] as const;

  return (
    <FormScreen
      title={event ? EDIT_TITLE : 'Nouvel événement'}
      right={false}
      contentContainerStyle={styles.page}
    >
      <SegmentedTabs tabs={tabs} activeKey={tab} onTabPress={setTab} />
      {tab === 'info' ? (
        <InfoFields form={form} isClosed={isClosed} />
      ) : (
        <PhotoFields
          photos={photos}
          onChange={setPhotos}
          isClosed={isClosed}
          isPreparing={isPreparing}
          prepare={editor.preparePhotos}
        />
      )}
      <Button
        needsNetwork
        label={action}
        offlineLabel="Hors-ligne — indisponible"
        busyLabel={isPreparing || isUploading ? 'Upload photos…' : 'Enregistrement…'}
        loading={form.isSending || isPreparing}
        disabled={isClosed}
        onPress={editor.save}
      />
      {event && (
        <Button
          needsNetwork
          look="dangerOutline"
          icon="trash-2"
          label="Supprimer l'événement"
          accessibilityLabel="Supprimer définitivement cet événement"
          disabled={isClosed}
          onPress={editor.askToRemove}
        />
      )}
    </FormScreen>
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.lg, padding: Spacing.md, paddingTop: 0, paddingBottom: Spacing.xl },
}));
