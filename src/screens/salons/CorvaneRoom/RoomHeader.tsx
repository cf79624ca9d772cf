import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { isPrivate, type Salon } from '../../../api/salons';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { InviteSheet } from './invitations/InviteSheet';
import { MembersSheet } from './invitations/MembersSheet';
import { LeaveButton } from './LeaveButton';

interface Props {
  salon: Salon;
  isMember: boolean;
  isMod: boolean;
  isArchived: boolean;
}

export function RoomHeader({ salon, isMember, isMod, isArchived }: Props) {
  const navigation = useNavigation();
  const leavePage = useLeavePage();
  const [sheet, setSheet] = useState<'invite' | 'members' | null>(null);
  const { uuid, name, theme, member_count: members } = salon;
  const close = () => setSheet(null);
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <IconTouchable name="arrow-left" accessibilityLabel="Retour" onPress={leavePage} />
        <ShortText
          {...a11yHdr(1)}
          accessibilityLabel={`Salon ${name}, ${members ?? 0} membres`}
          lines={1}
          maxFontSizeMultiplier={1.4}
          style={[texts.heading, layout.fill]}
        >
          {name}
        </ShortText>
        {isMod && (
          <IconTouchable
            name="user-plus"
            size={20}
            accessibilityLabel={`Inviter des amis dans le salon ${name}`}
            onPress={() => setSheet('invite')}
          />
        )}
        {isMod && isMember && (
          <IconTouchable
            name="users"
            size={20}
            accessibilityLabel={`Gérer les membres du salon ${name}`}
            onPress={() => setSheet('members')}
          />
        )}
        {isMember && (
          <IconTouchable
            name="info"
            size={20}
            accessibilityLabel={`Voir les détails du salon ${name}`}
            onPress={() => navigation.navigate('CorvaneDetail', { uuid, name })}
          />
        )}
        {isMember && !isMod && <LeaveButton salon={salon} />}
      </View>
      <View {...a11yHidden} style={styles.facts}>
        <Fact icon="tag" text={theme ?? ''} canShrink />
        <Text style={texts.fine}>·</Text>
        <Fact icon="users" text={String(members ?? '')} />
        <Text style={texts.fine}>·</Text>
        {isPrivate(salon) ? <Fact icon="lock" text="Privé" /> : <Fact icon="globe" text="Public" />}
      </View>
      <InviteSheet salon={salon} visible={sheet === 'invite'} onClose={close} />
      <MembersSheet
        salon={salon}
        isArchived={isArchived}
        visible={sheet === 'members'}
        onClose={close}
      />
    </View>
  );
}

interface FactProps {
  icon: string;
  text: string;
  canShrink?: boolean;
}

const Fact = ({ icon, text, canShrink }: FactProps) => (
  <View style={[styles.fact, canShrink && layout.shrink]}>
    <Icon name={icon} size={12} color={Colors.textFaint} />
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={1.4}
      style={[texts.fine, canShrink && layout.shrink]}
    >
      {text}
    </Text>
  </View>
);

const styles = themedStyles(() => ({
  header: {
    paddingHorizontal: Spacing.sm,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
    backgroundColor: Colors.bgCard,
  },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48 },
  facts: { flexDirection: 'row', gap: Spacing.sm, paddingLeft: 44, paddingBottom: Spacing.sm },
  fact: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
}));
