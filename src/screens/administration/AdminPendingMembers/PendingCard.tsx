import { Text, View } from 'react-native';

import type { AdminMember } from '../../../api/adminMembers';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { ShortText } from '../../../components/texts/ShortText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame } from '../../../theme/tokens';
import { toneColors } from '../../../theme/tones';
import { parseGenres } from '../../../utils/genres';
import { documentState, joinedOn, realEmail } from './registration';

const MOST_GENRES = 4;

interface Props {
  member: AdminMember;
  isBusy: boolean;
  /** Undefined unless the list is in selection mode. */
  isPicked?: boolean;
  onPick: () => void;
  onOpen: () => void;
  onOpenProfile: () => void;
  onApprove: () => void;
  onReject: () => void;
}

export function PendingCard(props: Props) {
  const { member, isPicked, isBusy } = props;
  const { uuid, name, phone, city, bio } = member;
  const genres = parseGenres(member.preferred_genres);
  const isPicking = isPicked !== undefined;
  const { verdict, tone } = documentState(member);
  const hasDocument = !!member.residence_doc_url;
  return (
    <View style={[styles.card, isPicked && styles.picked]}>
      <View style={styles.line}>
        {isPicking ? (
          <CheckBox name={name} isPicked={isPicked} onPress={props.onPick} />
        ) : (
          <Avatar
            uri={member.avatar_url}
            name={name}
            size={44}
            userUuid={uuid}
            onPress={uuid ? props.onOpenProfile : undefined}
          />
        )}
        <View style={layout.lines}>
          <Text style={texts.strong}>{name}</Text>
          <IconLine icon="phone" text={phone} />
          <IconLine icon="mail" text={realEmail(member)} />
          <IconLine icon="map-pin" text={city || 'Non précisé'} />
          <Text style={texts.fine}>{`Inscrit le ${joinedOn(member)}`}</Text>
        </View>
      </View>
      <IconLine
        icon={hasDocument ? 'file-text' : 'alert-triangle'}
        text={hasDocument ? `Certificat ${verdict}` : 'Aucun certificat'}
        color={toneColors(hasDocument ? tone : 'danger').text}
      />
      {genres.length > 0 && (
        <View style={styles.genres}>
          {genres.slice(0, MOST_GENRES).map((genre) => (
            <StatusBadge key={genre} label={genre} />
          ))}
        </View>
      )}
      {bio ? (
        <ShortText lines={2} style={texts.small}>
          {bio}
        </ShortText>
      ) : null}
      {!isPicking && (
        <>
          <Button
            look="outline"
            size="card"
            icon="info"
            label="Voir les informations"
            accessibilityLabel={`Voir les détails de ${name}`}
            onPress={props.onOpen}
          />
          <View style={styles.line}>
            <Button
              look="green"
              size="card"
              icon="check"
              label="Approuver"
              accessibilityLabel={`Approuver ${name}`}
              loading={isBusy}
              onPress={props.onApprove}
              style={layout.fill}
            />
            <Button
              look="dangerOutline"
              size="card"
              icon="x"
              label="Rejeter"
              accessibilityLabel={`Rejeter ${name}`}
              disabled={isBusy}
              onPress={props.onReject}
              style={layout.fill}
            />
          </View>
        </>
      )}
    </View>
  );
}

const CheckBox = ({
  name,
  isPicked,
  onPress,
}: {
  name: string;
  isPicked: boolean;
  onPress: () => void;
}) => (
  <Touch
    label={`${isPicked ? 'Désélectionner' : 'Sélectionner'} ${name}`}
    role="checkbox"
    isChosen={isPicked}
    onPress={onPress}
    style={layout.tap}
  >
    <View style={[styles.box, isPicked && styles.boxOn]}>
      {isPicked && <Icon name="check" size={16} color={Colors.textInverse} />}
    </View>
  </Touch>
);

const styles = themedStyles(() => ({
  card: {
    gap: 10,
    padding: 12,
    ...frame(),
  },
  picked: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
  line: { flexDirection: 'row', gap: 12 },
  genres: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 26,
    height: 26,
    borderWidth: 2,
    borderColor: Colors.gold,
    borderRadius: 13,
  },
  boxOn: { backgroundColor: Colors.gold },
}));
