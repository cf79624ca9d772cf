import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isAdmin } from '../../../api/auth';
import { failureOf } from '../../../api/client/errors';
import { events, type Event } from '../../../api/events';
import type { MainStackParams } from '../../../app/navigation/params';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { BackButton } from '../../../components/pages/BackButton';
import { FormScreen } from '../../../components/pages/FormScreen';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { RecordPlaceholder } from '../../../components/pages/RecordPlaceholder';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useRecord } from '../../../hooks/useRecord';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHdr } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Shadow, Spacing } from '../../../theme/tokens';
import { allowsComments, isOver } from '../../../utils/eventRules';
import { Administration } from './Administration';
import { AttendeeStrip } from './AttendeeStrip';
import { EventComments } from './EventComments';
import { EventFacts } from './EventFacts';
import { EventGallery } from './EventGallery';
import { OrganizerContact } from './OrganizerContact';
import { Registration } from './Registration';

const MISSING = 'Événement introuvable.';

export function EventDetailScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'EventDetail'>>();
  const uuid = params?.uuid;
  const record = useRecord(['events', 'event', uuid], () => events.get(uuid), {
    enabled: !!uuid,
    shows: [`events ${uuid}`],
    mayBeDeleted: true,
    refusal: MISSING,
    toastFor: (error) => failureOf(error) !== 'refused',
  });
  const { data: event, change } = record;

  if (event) return <EventPage event={event} onChange={change} />;
  if (uuid) return <RecordPlaceholder title="Événement" record={record} />;
  return (
    <Page title="Événement" right={false}>
      <PageNotice text={MISSING} />
    </Page>
  );
}

interface Props {
  event: Event;
  /** Changes what is shown, ahead of the service's next answer. */
  onChange: (apply: (event: Event) => Event) => void;
}

function EventPage({ event, onChange }: Props) {
  const navigation = useNavigation();
  const leave = useLeavePage();
  const { top } = useSafeAreaInsets();
  const { user } = useAuth();
  const mayManage = isAdmin(user);
  const isPast = useTimed((now) => isOver(event, now));
  const openProfile = (userUuid: string) => navigation.navigate('UserProfile', { userUuid });
  const hasContact = !!event.organizer_uuid && event.organizer_uuid !== user?.uuid;
  return (
    <View style={layout.fill}>
      <FormScreen contentContainerStyle={styles.content}>
        <EventGallery event={event} canRemove={mayManage} />
        <View style={styles.sections}>
          <View style={styles.heading}>
            <Text {...a11yHdr()} style={[texts.pageTitle, layout.fill]}>
              {event.title}
            </Text>
            {isPast && <StatusBadge label="Passé" size="md" />}
          </View>
          <EventFacts event={event} />
          {event.description ? (
            <View style={layout.stack}>
              <SectionTitle>À propos</SectionTitle>
              <Text style={texts.body}>{event.description}</Text>
            </View>
          ) : null}
          {hasContact && <OrganizerContact event={event} isPast={isPast} />}
          <AttendeeStrip event={event} onOpenProfile={openProfile} />
          {!isPast && <Registration event={event} onChange={onChange} />}
          {mayManage && <Administration event={event} />}
          {allowsComments(event) && (
            <EventComments eventUuid={event.uuid} onOpenProfile={openProfile} />
          )}
        </View>
      </FormScreen>
      <BackButton onPress={leave} style={[styles.back, { top: top + 12 }]} />
    </View>
  );
}

const styles = themedStyles(() => ({
  back: {
    position: 'absolute',
    left: 12,
    justifyContent: 'center',
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
    ...Shadow.card,
  },
  content: { paddingBottom: Spacing.lg },
  sections: { gap: Spacing.lg, padding: Spacing.md },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
}));
