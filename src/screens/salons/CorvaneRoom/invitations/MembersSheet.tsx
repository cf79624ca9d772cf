import { salons, type Salon, type SalonMember } from '../../../../api/salons';
import { Button } from '../../../../components/buttons/Button';
import { ask } from '../../../../feedback/ask';
import { useSend } from '../../../../hooks/useSend';
import { useAuth } from '../../../../session/AuthProvider';
import { haptic } from '../../../../utils/haptic';
import { SalonSheet } from '../../shared/SalonSheet';
import { useSalon } from '../../shared/useSalon';
import { PeopleList } from './PeopleList';

interface Props {
  salon: Salon;
  isArchived: boolean;
  visible: boolean;
  onClose: () => void;
}

export const MembersSheet = ({ visible, onClose, ...room }: Props) => (
  <SalonSheet holdsList visible={visible} title="Membres" onClose={onClose}>
    <Members {...room} />
  </SalonSheet>
);

/** A component of its own, so that the salon is loaded again when the sheet opens: others may have joined. */
function Members({ salon: known, isArchived }: Pick<Props, 'salon' | 'isArchived'>) {
  const { user } = useAuth();
  const { salon = known } = useSalon(known.uuid);
  const { members = [], member_count: count = 0, creator_uuid: creator } = salon;
  const roleOf = ({ uuid, role }: SalonMember) =>
    (uuid === creator && 'Créateur') || (role === 'moderator' && 'Modérateur') || 'Membre';
  return (
    <PeopleList
      about={`${count} membre(s) dans « ${salon.name} ». Maintenez pour exclure un membre standard.`}
      rows={members.map((member) => {
        const isOwn = member.uuid === user?.uuid;
        const role = roleOf(member);
        return {
          uuid: member.uuid,
          name: isOwn ? `${member.name} (vous)` : member.name,
          detail: role,
          button: role === 'Membre' && !isOwn && (
            <ExcludeButton salon={salon.uuid} member={member} isArchived={isArchived} />
          ),
        };
      })}
      empty="Aucun membre à afficher."
    />
  );
}

interface ExcludeButtonProps {
  salon: string;
  member: SalonMember;
  isArchived: boolean;
}

function ExcludeButton({ salon, member: { uuid, name }, isArchived }: ExcludeButtonProps) {
  const { send, isBusy } = useSend();
  const exclude = async () => {
    await send(() => salons.exclude(salon, uuid), {
      done: `${name} a été exclu(e).`,
      feel: 'success',
    });
  };
  const askToExclude = () => {
    void haptic('heavy');
    ask('Exclure ce membre ?', `${name} sera retiré du salon et ne pourra plus y participer.`, {
      yes: 'Exclure',
      onYes: exclude,
      isDestructive: true,
    });
  };
  return (
    <Button
      size="card"
      look="dangerOutline"
      icon="user-minus"
      label="Exclure"
      accessibilityLabel={`Exclure ${name} du salon${isArchived ? ' (indisponible, salon archivé)' : ''}`}
      disabled={isArchived}
      loading={isBusy()}
      onPress={askToExclude}
    />
  );
}
