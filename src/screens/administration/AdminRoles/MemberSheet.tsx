import { Text, View } from 'react-native';

import { hasRole, type AdminMember, type GivenRole } from '../../../api/adminMembers';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Avatar } from '../../../components/members/Avatar';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { IconLine } from '../../../components/texts/IconLine';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ShortText } from '../../../components/texts/ShortText';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { a11yText, MIN_TAP_SIZE } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { marksOrPlain, shownName } from './memberRoles';
import { RoleMarks } from './RoleMarks';

const ROLES: { role: GivenRole; label: string }[] = [
  { role: 'admin', label: 'Admin' },
  { role: 'relay', label: 'Relais' },
  { role: 'contributor', label: 'Contributeur' },
];

interface Props {
  member: AdminMember | null;
  isBusy: boolean;
  onToggle: (role: GivenRole) => void;
  onOpenProfile: (uuid: string) => void;
  onClose: () => void;
}

export function MemberSheet({ member, isBusy, onToggle, onOpenProfile, onClose }: Props) {
  const shown = useLastKnown(member);
  return (
    <BottomSheet
      visible={member !== null}
      title="Détails du membre"
      closeLabel="Fermer le détail"
      maxHeight="92%"
      onClose={onClose}
      bodyStyle={{ paddingTop: Spacing.md }}
      footer={<Button look="outline" label="Fermer" onPress={onClose} />}
    >
      {shown && (
        <>
          <Identity
            member={shown}
            onOpenProfile={(uuid) => {
              onClose();
              onOpenProfile(uuid);
            }}
          />
          <Contacts member={shown} />
          <SectionTitle look="capitals">Actions sur les rôles</SectionTitle>
          {ROLES.map(({ role, label }) => {
            const isOn = hasRole(shown, role);
            return (
              <ToggleRow
                // A new key for each state: the second half of a double tap must not undo the first.
                key={`${role} ${isOn}`}
                label={label}
                isOn={isOn}
                isBusy={isBusy}
                onPress={() => onToggle(role)}
              />
            );
          })}
        </>
      )}
    </BottomSheet>
  );
}

interface IdentityProps {
  member: AdminMember;
  onOpenProfile: (uuid: string) => void;
}

function Identity({ member, onOpenProfile }: IdentityProps) {
  const { user } = useAuth();
  const { uuid, avatar_url } = member;
  const { name, realName } = shownName(member);
  const canOpen = !!uuid && uuid !== user?.uuid;
  return (
    <View style={styles.line}>
      <Avatar
        uri={avatar_url}
        name={name}
        size={50}
        onPress={canOpen ? () => onOpenProfile(uuid) : undefined}
      />
      <View style={layout.fill}>
        <ShortText lines={2} style={texts.title}>
          {name}
        </ShortText>
        {realName ? (
          <Text style={texts.small}>{`Pseudo public — nom réel : ${realName}`}</Text>
        ) : null}
        <RoleMarks marks={marksOrPlain(member)} />
      </View>
    </View>
  );
}

function Contacts({ member: { phone, email, city } }: { member: AdminMember }) {
  const rows = [
    ['phone', phone || 'Non renseigné', `Téléphone : ${phone || 'Non renseigné'}`],
    ['mail', email || 'Non renseigné', `Email : ${email || 'Non renseigné'}`],
    ['map-pin', city || 'Ville non renseignée', `Ville : ${city || 'Non renseignée'}`],
  ] as const;
  return (
    <View style={styles.contacts}>
      <SectionTitle look="capitals">Coordonnées</SectionTitle>
      {rows.map(([icon, text, spoken]) => (
        <View key={icon} {...a11yText(spoken)}>
          <IconLine icon={icon} text={text} lines={1} />
        </View>
      ))}
    </View>
  );
}

interface ToggleProps {
  label: string;
  isOn: boolean;
  isBusy: boolean;
  onPress: () => void;
}

const ToggleRow = ({ label, isOn, isBusy, onPress }: ToggleProps) => (
  <Touch
    label={`${label} : ${isOn ? 'activé' : 'désactivé'}`}
    role="switch"
    isChosen={isOn}
    disabled={isBusy}
    onPress={onPress}
    style={styles.toggle}
  >
    <Text style={[texts.medium, layout.fill]}>{label}</Text>
    <View style={[styles.pill, isOn && styles.pillOn]}>
      {isBusy ? (
        <Spinner color={isOn ? '#FFFFFF' : Colors.textMuted} />
      ) : (
        <Text style={[texts.fine, texts.bold, isOn && styles.on]}>{isOn ? 'ON' : 'OFF'}</Text>
      )}
    </View>
  </Touch>
);

const styles = themedStyles(() => ({
  line: { flexDirection: 'row', gap: 12 },
  contacts: { gap: 6 },
  toggle: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: MIN_TAP_SIZE },
  pill: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 50,
    height: 28,
    borderRadius: 14,
    backgroundColor: Colors.border,
  },
  pillOn: { backgroundColor: Colors.gold },
  on: { color: '#FFFFFF' },
}));
