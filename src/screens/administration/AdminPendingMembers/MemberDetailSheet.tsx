import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { adminMembers, type AdminMember, type SimilarNameMatch } from '../../../api/adminMembers';
import { Button } from '../../../components/buttons/Button';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { PageNotice } from '../../../components/pages/PageNotice';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { IconLine } from '../../../components/texts/IconLine';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useNextStep } from '../../../hooks/useNextStep';
import { useRecord } from '../../../hooks/useRecord';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { parseGenres } from '../../../utils/genres';
import { DocumentBlock } from './DocumentBlock';
import { joinedOn } from './registration';
import { SimilarNames } from './SimilarNames';

interface Props {
  member: AdminMember | null;
  isBusy: boolean;
  onClose: () => void;
  onApprove: (member: AdminMember) => void;
  onReject: (member: AdminMember) => void;
  onJudged: (uuid: string, verified: 0 | 1) => void;
}

/** When the full record does not load, the list's shorter one is shown. */
async function askFor(member: AdminMember) {
  const [detail, similar] = await Promise.all([
    adminMembers.get(member.uuid).catch(() => null),
    adminMembers.similarNames(member.uuid).catch(() => null),
  ]);
  const isKnown = !!detail?.success && !!detail.data;
  return {
    success: true,
    data: {
      member: isKnown ? detail.data! : member,
      matches: isKnown && similar?.success ? (similar.data?.items ?? []) : null,
    },
  };
}

export function MemberDetailSheet({
  member,
  isBusy,
  onClose,
  onApprove,
  onReject,
  onJudged,
}: Props) {
  const navigation = useNavigation();
  const shown = useLastKnown(member);
  const { leaveFor, start } = useNextStep(onClose);
  return (
    <BottomSheet
      visible={member !== null}
      title="Détails de l'inscription"
      closeLabel="Fermer"
      maxHeight="85%"
      onClose={onClose}
      onClosed={start}
      bodyStyle={{ paddingTop: Spacing.md }}
      footer={
        shown && (
          <View style={styles.line}>
            <Button
              look="green"
              icon="check"
              label="Approuver"
              accessibilityLabel={`Approuver ${shown.name}`}
              disabled={isBusy}
              onPress={() => leaveFor(() => onApprove(shown))}
              style={layout.fill}
            />
            <Button
              look="dangerOutline"
              icon="x"
              label="Rejeter"
              accessibilityLabel={`Rejeter ${shown.name}`}
              disabled={isBusy}
              onPress={() => leaveFor(() => onReject(shown))}
              style={layout.fill}
            />
          </View>
        )
      }
    >
      {shown && (
        <Registration
          key={shown.uuid}
          listed={shown}
          onJudged={onJudged}
          onOpenProfile={(userUuid) =>
            leaveFor(() => navigation.navigate('UserProfile', { userUuid }))
          }
        />
      )}
    </BottomSheet>
  );
}

interface RegistrationProps extends Pick<Props, 'onJudged'> {
  listed: AdminMember;
  onOpenProfile: (uuid: string) => void;
}

function Registration({ listed, onJudged, onOpenProfile }: RegistrationProps) {
  const { data, isLoading, change } = useRecord(
    ['admin', 'member', listed.uuid],
    () => askFor(listed),
    { onlyNew: true, freshFor: 0 },
  );
  if (isLoading) return <PageNotice isWaiting text="Chargement..." />;
  const { member, matches }: { member: AdminMember; matches: SimilarNameMatch[] | null } = data ?? {
    member: listed,
    matches: null,
  };
  const { uuid, name, status, phone, email, city, address, bio } = member;
  const genres = parseGenres(member.preferred_genres);
  return (
    <>
      <View style={styles.line}>
        <Avatar
          uri={member.avatar_url}
          name={name}
          size={60}
          userUuid={uuid}
          onPress={uuid ? () => onOpenProfile(uuid) : undefined}
        />
        <View style={layout.fill}>
          <Text style={texts.title}>{name}</Text>
          <Text style={texts.small}>{`Statut : ${status ?? ''}`}</Text>
        </View>
      </View>
      <DetailRow icon="phone" label="Téléphone" value={phone} />
      <DetailRow icon="mail" label="Email" value={email} />
      <DetailRow icon="map-pin" label="Ville" value={city} />
      <DetailRow icon="map-pin" label="Adresse" value={address} />
      <DetailRow icon="align-left" label="Bio" value={bio} />
      {genres.length > 0 && (
        <View style={styles.group}>
          <Text style={texts.label}>Genres préférés</Text>
          <View style={styles.genres}>
            {genres.map((genre) => (
              <StatusBadge key={genre} label={genre} />
            ))}
          </View>
        </View>
      )}
      <DetailRow icon="calendar" label="Inscrit le" value={joinedOn(member)} />
      <DocumentBlock
        member={member}
        onJudged={(verified) => {
          change((known) => ({
            ...known,
            member: { ...known.member, residence_doc_verified: verified },
          }));
          onJudged(uuid, verified);
        }}
      />
      {matches && <SimilarNames matches={matches} onOpenProfile={onOpenProfile} />}
    </>
  );
}

interface RowProps {
  icon: string;
  label: string;
  value?: string | null;
}

const DetailRow = ({ icon, label, value }: RowProps) =>
  value ? (
    <View style={styles.group}>
      <Text style={texts.label}>{label}</Text>
      <IconLine icon={icon} text={value} color={Colors.text} />
    </View>
  ) : null;

const styles = themedStyles(() => ({
  line: { flexDirection: 'row', gap: 12 },
  group: { gap: 4 },
  genres: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
}));
