import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { isPrivate, type Salon } from '../../../api/salons';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { ShortText } from '../../../components/texts/ShortText';
import { useTimed } from '../../../hooks/useTimed';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yBtn, a11yHidden, MIN_TAP_SIZE } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { formatDate } from '../../../utils/dates';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { timeAgo } from '../../../utils/timeAgo';

interface Props {
  salon: Salon;
  isCreator: boolean;
  isMember: boolean;
  isRequested: boolean;
  isJoining: boolean;
  onJoin: () => void;
}

/**
 * One button covers the card and opens the room. The other buttons lie over it, not inside: browsers
 * forbid buttons in buttons, and screen readers skip the inner one.
 */
export function SalonCard({ salon, isCreator, isMember, ...joining }: Props) {
  const navigation = useNavigation();
  const [isPressed, setPressed] = useState(false);
  const { uuid, name, theme, description, creator_name: creator, created_at: created } = salon;
  const unread = salon.unread_count ?? 0;
  const open = () => navigation.navigate('CorvaneRoom', { uuid, name, listed: salon });
  return (
    <Card
      style={[
        styles.card,
        (isMember || isCreator || unread > 0) && styles.highlighted,
        isMember && styles.member,
        isPressed && styles.pressed,
      ]}
    >
      <Touch
        label={spoken(salon, isMember)}
        onPress={open}
        onPressIn={() => setPressed(true)}
        onPressOut={() => setPressed(false)}
        pressedStyle={{}}
        style={styles.opener}
      />
      <View {...a11yHidden} style={styles.words}>
        <View style={styles.head}>
          <View style={styles.circle}>
            <Icon name="message-circle" size={22} />
          </View>
          <View style={styles.titles}>
            <ShortText lines={2} style={texts.strong}>
              {name}
            </ShortText>
            <Pills salon={salon} isCreator={isCreator} isMember={isMember} />
            {theme ? (
              <ShortText lines={1} style={[texts.small, { color: Colors.gold }]}>
                {theme}
              </ShortText>
            ) : null}
          </View>
        </View>
        {description ? <Text style={texts.small}>{description}</Text> : null}
        {creator ? (
          <ShortText lines={1} style={[texts.fine, texts.italic]}>
            {`Créé par ${creator}`}
            {created ? ` le ${formatDate(created, { weekday: undefined })}` : ''}
          </ShortText>
        ) : null}
        <LastMessage salon={salon} />
      </View>
      <View style={styles.foot}>
        <View {...a11yHidden} style={[styles.line, styles.grows, styles.untouchable]}>
          <Icon name="users" size={14} color={Colors.textMuted} />
          <Text style={texts.fine}>{salon.member_count ?? 0}</Text>
          <Text style={texts.fine}>·</Text>
          <Icon name="message-circle" size={14} color={Colors.textMuted} />
          <Text style={texts.fine}>{salon.message_count ?? 0}</Text>
        </View>
        {unread > 0 && (
          <View {...a11yHidden} style={[styles.unread, styles.untouchable]}>
            <Text style={[texts.fine, texts.bold, { color: Colors.textInverse }]}>
              {unread > 99 ? '99+' : unread}
            </Text>
          </View>
        )}
        <EntryButton
          salon={salon}
          isOpen={isMember || !isPrivate(salon)}
          {...joining}
          onOpen={open}
        />
      </View>
    </Card>
  );
}

function spoken({ name, theme, member_count, message_count }: Salon, isMember: boolean): string {
  const membership = isMember ? ' — vous êtes membre' : '';
  const members = counted(member_count ?? 0, 'membre');
  return `Salon ${name} — ${theme ?? ''}${membership}. ${members}, ${counted(message_count ?? 0, 'message')}`;
}

function LastMessage({ salon }: Pick<Props, 'salon'>) {
  const { t } = useLanguage();
  const { last_message: text, message_count: count, last_activity: at } = salon;
  const ago = useTimed((now) => timeAgo(at, now, 'salon'));
  if (!text) {
    // The last message is a photo, or the service hides a private salon's messages.
    if (count) return null;
    return <Text style={[texts.small, texts.italic]}>{t('corvane.no_messages_yet')}</Text>;
  }
  return (
    <View style={styles.line}>
      <Icon name="corner-up-left" size={12} color={Colors.textMuted} />
      <ShortText lines={1} style={[texts.small, texts.italic, styles.grows]}>
        {frenchSpacing(text)}
      </ShortText>
      <Text style={texts.fine}>{ago}</Text>
    </View>
  );
}

function Pills({ salon, isCreator, isMember }: Pick<Props, 'salon' | 'isCreator' | 'isMember'>) {
  const { t } = useLanguage();
  const gold = { color: Colors.gold, fill: Colors.goldBg };
  return (
    <View style={styles.pills}>
      {isCreator ? (
        <Pill icon="crown" label="Créateur" color={Colors.textInverse} fill={Colors.gold} />
      ) : !isMember ? null : salon.my_role === 'moderator' ? (
        <Pill icon="shield" label={t('corvane.role_mod')} {...gold} />
      ) : (
        <Pill icon="user" label={t('corvane.role_member')} {...gold} />
      )}
      {isPrivate(salon) ? (
        <Pill icon="lock" label="Privé" color={Colors.textMuted} fill={Colors.bgCardDeep} />
      ) : (
        <Pill icon="globe" label="Public" color={Colors.success} fill={Colors.greenBg} />
      )}
      {!!salon.is_archived && (
        <Pill icon="archive" label="Archivé" color={Colors.red} fill={Colors.redBg} />
      )}
    </View>
  );
}

interface PillProps {
  icon: string;
  label: string;
  color: string;
  fill: string;
}

const Pill = ({ icon, label, color, fill }: PillProps) => (
  <View style={[styles.pill, { backgroundColor: fill }]}>
    <Icon name={icon} size={11} color={color} />
    <Text style={[texts.fine, texts.bold, styles.pillText, { color }]}>{label}</Text>
  </View>
);

interface EntryProps extends Pick<Props, 'salon' | 'isRequested' | 'isJoining' | 'onJoin'> {
  isOpen: boolean;
  onOpen: () => void;
}

function EntryButton({
  salon: { name },
  isOpen,
  isRequested,
  isJoining,
  onOpen,
  onJoin,
}: EntryProps) {
  const { t } = useLanguage();
  if (isOpen) {
    const label = t('corvane.open').trim();
    return (
      <Button
        size="card"
        look="outline"
        label={label}
        endIcon="arrow-right"
        accessibilityLabel={`${label} ${name}`}
        onPress={onOpen}
      />
    );
  }
  if (isRequested) {
    return (
      <View
        {...a11yBtn(`Demande en attente pour le salon ${name}`, { disabled: true })}
        style={[styles.waiting, styles.untouchable]}
      >
        <Text style={texts.small}>Demande en attente</Text>
      </View>
    );
  }
  return (
    <Button
      size="card"
      label={t('corvane.join')}
      accessibilityLabel={`${t('corvane.join')} ${name}`}
      accessibilityHint="Envoie une demande d’accès au créateur du salon."
      loading={isJoining}
      onPress={onJoin}
    />
  );
}

export const SalonPlaceholder = () => (
  <Card style={styles.card}>
    <View style={styles.head}>
      <SkeletonBlock width={44} height={44} borderRadius={22} />
      <View style={styles.titles}>
        <SkeletonBlock width="45%" />
        <SkeletonBlock width={70} height={18} borderRadius={Radius.full} />
        <SkeletonBlock width="60%" height={12} />
      </View>
    </View>
    <SkeletonBlock width="92%" height={12} />
    <SkeletonBlock width="70%" height={12} />
    <SkeletonBlock height={14} />
    <View style={styles.foot}>
      <View style={[styles.line, styles.grows]}>
        <SkeletonBlock width={32} height={12} />
        <SkeletonBlock width={32} height={12} />
      </View>
      <SkeletonBlock width={80} height={32} borderRadius={Radius.sm} />
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, padding: 12 },
  highlighted: {
    borderLeftWidth: 4,
    borderLeftColor: Colors.gold,
    backgroundColor: Colors.goldCard,
  },
  member: {
    borderTopWidth: 1.5,
    borderRightWidth: 1.5,
    borderBottomWidth: 1.5,
    borderColor: Colors.gold,
  },
  pressed: { opacity: 0.92, transform: [{ scale: 0.985 }] },
  opener: { position: 'absolute', inset: 0, borderRadius: Radius.lg },
  words: { gap: Spacing.sm, pointerEvents: 'none' },
  // Lets taps through to the button that covers the card.
  untouchable: { pointerEvents: 'none' },
  head: { flexDirection: 'row', gap: 12 },
  circle: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: Colors.goldBg,
  },
  titles: { flex: 1, gap: Spacing.xs },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    paddingVertical: 2,
    borderRadius: Radius.full,
  },
  pillText: { fontSize: 11, lineHeight: 15 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  grows: { flexGrow: 1, flexShrink: 1 },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: Spacing.sm,
    pointerEvents: 'box-none',
  },
  unread: {
    alignItems: 'center',
    minWidth: 22,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: Radius.full,
    backgroundColor: Colors.red,
  },
  waiting: {
    justifyContent: 'center',
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    opacity: 0.7,
  },
}));
