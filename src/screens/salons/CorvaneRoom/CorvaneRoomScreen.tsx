import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';

import type { RootParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { RecordPlaceholder } from '../../../components/pages/RecordPlaceholder';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { a11yText } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { useSalon, type SalonRecord } from '../shared/useSalon';
import { InvitationPrompt } from './invitations/InvitationPrompt';
import { JoinRequestDialog } from './invitations/JoinRequestDialog';
import { Room } from './Room';
import { RoomHeader } from './RoomHeader';

const FIRST_PAUSE_MS = 400;
const MOST_TRIES = 3;

/** After an accepted invitation, the service may take a moment to list the new member. */
function useLateMembership({ salon, isMember, answer, retry }: SalonRecord) {
  const [tries, setTries] = useState(0);
  const [hasAccepted, setAccepted] = useState(false);
  const isLate = !isMember && (hasAccepted || salon?.my_invitation_status === 'accepted');
  const isAwaited = isLate && tries < MOST_TRIES;
  const onLate = useEffectEvent(() => {
    setTries(tries + 1);
    retry();
  });
  useEffect(() => {
    if (!isAwaited) return;
    const timer = setTimeout(() => onLate(), FIRST_PAUSE_MS * 2 ** tries);
    return () => clearTimeout(timer);
  }, [isAwaited, tries, answer]);
  return { isAwaited, onAccepted: () => setAccepted(true) };
}

export function CorvaneRoomScreen() {
  const { params } = useRoute<RouteProp<RootParams, 'CorvaneRoom'>>();
  const navigation = useNavigation();
  const leavePage = useLeavePage();
  const record = useSalon(params.uuid, { listed: params.listed });
  const { salon, isWhole, isMember, isMod, isArchived, hasPendingInvite } = record;
  const membership = useLateMembership(record);

  if (!salon) {
    return (
      <RecordPlaceholder title={params.name ?? 'Salon'} record={record} refused={UNREACHABLE} />
    );
  }
  const panel = { salon, isMod, isArchived };
  return (
    <Page edges={['top', 'bottom']}>
      <RoomHeader {...panel} isMember={isMember} />
      {isArchived && (
        <View {...a11yText('Ce salon est archivé, lecture seule')} style={styles.archived}>
          <Icon name="archive" size={14} color="#555" />
          <Text style={[texts.fine, { color: '#555' }]}>Salon archivé</Text>
        </View>
      )}
      {!isWhole && <PageNotice isWaiting text="Chargement…" />}
      {isMember ? (
        // Hidden until the salon has loaded: the card of its book would push the messages down.
        <View style={isWhole ? layout.fill : layout.hidden}>
          <Room
            {...panel}
            initialTab={params.initialTab}
            initialMessage={params.initialMessageUuid}
          />
        </View>
      ) : hasPendingInvite ? (
        <InvitationPrompt salon={salon} {...membership} />
      ) : membership.isAwaited ? (
        <PageNotice isWaiting text="Chargement…" />
      ) : (
        <PageNotice icon="lock" title={salon.name} text={FOR_MEMBERS}>
          <Button
            label="Retour"
            accessibilityLabel="Retour à la liste des salons"
            onPress={leavePage}
          />
        </PageNotice>
      )}
      {isMember && (
        <JoinRequestDialog
          salon={salon}
          salonAnswer={record.isNew ? record.answer : undefined}
          requester={params.pendingRequester}
          onClose={() => navigation.setParams({ pendingRequester: undefined })}
        />
      )}
    </Page>
  );
}

const UNREACHABLE = {
  icon: 'lock',
  text: "Vous n'avez peut-être pas accès à ce salon, ou il a été supprimé.",
} as const;
const FOR_MEMBERS =
  "Vous n'êtes pas membre de ce salon. Retournez à la liste pour demander à le rejoindre.";

const styles = themedStyles(() => ({
  archived: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingVertical: 6,
    backgroundColor: '#EFEFEF',
  },
}));
