import { friends } from '../../../../api/friends';
import { salons, type Salon } from '../../../../api/salons';
import { Button } from '../../../../components/buttons/Button';
import { LoadFailure } from '../../../../components/notices/LoadFailure';
import { useRecord } from '../../../../hooks/useRecord';
import { useSend } from '../../../../hooks/useSend';
import { Spinner } from '../../../../platform/views/Spinner';
import { SalonSheet } from '../../shared/SalonSheet';
import { PeopleList } from './PeopleList';

interface Props {
  salon: Salon;
  visible: boolean;
  onClose: () => void;
}

export const InviteSheet = ({ salon, visible, onClose }: Props) => (
  <SalonSheet holdsList visible={visible} title="Inviter des amis" onClose={onClose}>
    <Friends salon={salon} />
  </SalonSheet>
);

/** A component of its own, so that the friends are loaded when the sheet opens. */
function Friends({ salon: { uuid: salon, name, members = [] } }: Pick<Props, 'salon'>) {
  const { send, isBusy } = useSend();
  const record = useRecord(['friends to invite'], () => friends.list(), {
    shows: ['friends'],
    freshFor: 0,
  });
  const { data: all = [], isLoading, failure } = record;
  const invite = (friend: string, friendName: string) =>
    send(() => salons.invite(salon, friend), {
      key: friend,
      done: `${friendName} a été invité(e).`,
    });
  const outside = all.filter(({ uuid }) => !members.some((member) => member.uuid === uuid));
  return (
    <PeopleList
      about={`Invitez vos amis à rejoindre « ${name} ».`}
      rows={outside.map(({ uuid, name: friendName, city }) => ({
        uuid,
        name: friendName,
        detail: city,
        button: (
          <Button
            size="card"
            look="tinted"
            icon="user-plus"
            label="Inviter"
            accessibilityLabel={`Inviter ${friendName}`}
            loading={isBusy(uuid)}
            onPress={() => invite(uuid, friendName)}
          />
        ),
      }))}
      empty={
        isLoading ? (
          <Spinner />
        ) : all.length > 0 ? (
          'Tous vos amis sont déjà membres de ce salon.'
        ) : failure ? (
          <LoadFailure record={record} />
        ) : (
          "Vous n'avez pas encore d'amis. Ajoutez-en depuis l'écran Mes amis."
        )
      }
    />
  );
}
