import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';

import { salons, type Salon } from '../../../../api/salons';
import { Button } from '../../../../components/buttons/Button';
import { Avatar } from '../../../../components/members/Avatar';
import { useToast } from '../../../../feedback/useToast';
import { useDialogTurn } from '../../../../hooks/overlayQueue';
import { useLastKnown } from '../../../../hooks/useLastKnown';
import { useSend } from '../../../../hooks/useSend';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Spacing } from '../../../../theme/tokens';
import { SalonSheet } from '../../shared/SalonSheet';

interface Requester {
  uuid?: string;
  name?: string;
}

interface Props {
  salon: Salon;
  /** The latest answer about the salon, unless it is from an earlier visit. */
  salonAnswer?: object;
  requester?: Requester;
  onClose: () => void;
}

export function JoinRequestDialog({ salon, salonAnswer, requester, onClose }: Props) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const shown = useLastKnown(requester);
  const name = shown?.name ?? '';
  const isMember = !!requester && !!salon.members?.some(({ uuid }) => uuid === requester.uuid);
  // A notification may bring the question while another sheet of the room is open.
  const isVisible = useDialogTurn(!!requester && !isMember);
  // The request of somebody who is a member by now is over. Only the salon's next answer tells: in a room that is
  // already open, the list is older than the request, and may still name a former member who asks again.
  const onAnswer = useEffectEvent(() => {
    if (isMember) onClose();
  });
  useEffect(() => {
    if (salonAnswer) onAnswer();
  }, [salonAnswer]);

  // The person, not a flag: a notification may open the next request while this one is being sent.
  const [accepted, setAccepted] = useState<Requester>();
  const onAccepted = useEffectEvent(() => {
    if (requester?.uuid === accepted?.uuid) onClose();
  });
  useEffect(() => {
    if (accepted) onAccepted();
  }, [accepted]);

  const accept = async () => {
    const answer = await send(() => salons.invite(salon.uuid, shown?.uuid ?? ''), {
      done: `${name} a été invité au salon.`,
      failure: () => 'Erreur réseau',
    });
    if (answer) setAccepted(requester);
  };
  /** The service has no way to decline a join request: only the dialog closes. */
  const refuse = () => {
    showToast('Demande refusée.');
    onClose();
  };
  return (
    <SalonSheet
      visible={isVisible}
      title="Demande d'accès"
      locked={isBusy()}
      onClose={onClose}
      bodyStyle={styles.body}
    >
      <Question requester={shown} isSending={isBusy()} onAccept={accept} onRefuse={refuse} />
    </SalonSheet>
  );
}

interface QuestionProps {
  requester?: Requester;
  isSending: boolean;
  onAccept: () => Promise<void>;
  onRefuse: () => void;
}

function Question({ requester, isSending, onAccept, onRefuse }: QuestionProps) {
  const navigation = useNavigation();
  const { uuid, name = '' } = requester ?? {};
  const openProfile = () => navigation.navigate('UserProfile', { userUuid: uuid! });
  return (
    <>
      <View style={styles.row}>
        <Avatar
          name={name}
          size={40}
          userUuid={uuid}
          onPress={uuid && !isSending ? openProfile : undefined}
        />
        <View style={layout.fill}>
          <Text style={texts.strong}>{name}</Text>
          <Text style={texts.muted}>souhaite rejoindre ce salon</Text>
        </View>
      </View>
      <View style={styles.row}>
        <Button
          label="Accepter"
          accessibilityLabel={`Accepter ${name}`}
          loading={isSending}
          onPress={onAccept}
          style={layout.fill}
        />
        <Button
          look="outline"
          label="Refuser"
          accessibilityLabel={`Refuser ${name}`}
          disabled={isSending}
          onPress={onRefuse}
          style={layout.fill}
        />
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.lg, paddingTop: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
}));
