import { Linking, Pressable, Text, View } from 'react-native';

import type { BorrowReminder } from '../../../api/reminders';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../components/members/Avatar';
import { Notice } from '../../../components/notices/Notice';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { useToast } from '../../../feedback/useToast';
import { a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame } from '../../../theme/tokens';
import { formatDate } from '../../../utils/dates';
import { facebookAddress, isLate } from './shownReminders';
import type { ReminderActions } from './useReminderActions';

interface Props {
  reminder: BorrowReminder;
  isOpen: boolean;
  onToggle: () => void;
  maySendMail: boolean;
  actions: ReminderActions;
}

const joined = (...facts: (string | null)[]) => facts.filter(Boolean).join(' · ');

export function ReminderCard({ reminder, isOpen, onToggle, maySendMail, actions }: Props) {
  const { member_name: name, member_phone: phone, member_city: city, title, author } = reminder;
  const isOver = isLate(reminder);
  const { borrow_status: status, days_overdue: over, days_remaining: left } = reminder;
  const waiting = Number(reminder.queue_count);
  const due = formatDate(reminder.due_date, { weekday: undefined });
  return (
    <Card style={isOver && styles.late}>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        onPress={onToggle}
        style={({ pressed }) => [styles.facts, pressed && styles.pressed]}
      >
        <View style={styles.head}>
          <View {...a11yHidden}>
            <Avatar name={name} size={40} />
          </View>
          <View style={layout.lines}>
            <View style={styles.name}>
              <Text style={[texts.strong, layout.shrink]}>{name}</Text>
              <StatusBadge
                variant={isOver ? 'red' : 'gold'}
                label={
                  isOver
                    ? `${status === 'overdue' ? (over ?? '?') : -left}j retard`
                    : `dans ${left ?? '?'}j`
                }
              />
            </View>
            <IconLine icon="phone" text={joined(phone, city)} />
          </View>
        </View>
        <View style={styles.book}>
          <Icon name="book-open" size={18} color={Colors.gold} />
          <View style={layout.lines}>
            <Text style={texts.medium}>{title}</Text>
            <Text style={texts.small}>{joined(author, `À retourner le ${due}`)}</Text>
          </View>
        </View>
        {waiting > 0 && (
          <Notice tone="info" icon="users" text={`${waiting} membre(s) attendent ce livre`} />
        )}
        <Text style={[texts.link, styles.hint]}>
          {isOpen ? '▲ Masquer le message' : '▼ Voir le message préformaté'}
        </Text>
      </Pressable>
      {isOpen && <ReadyMessage reminder={reminder} maySendMail={maySendMail} actions={actions} />}
    </Card>
  );
}

function ReadyMessage({
  reminder,
  maySendMail,
  actions,
}: Pick<Props, 'reminder' | 'maySendMail' | 'actions'>) {
  const { member_name: name, member_email: email } = reminder;
  return (
    <View style={styles.message}>
      <View style={styles.title}>
        <Icon name="clipboard" size={14} color={Colors.textMuted} />
        <Text style={texts.label}>Message prêt à copier</Text>
      </View>
      <Text selectable style={texts.body}>
        {reminder.facebook_message}
      </Text>
      <View style={layout.columns}>
        <Button
          size="card"
          icon="copy"
          label="Copier"
          onPress={() => actions.copy(reminder)}
          style={layout.fill}
        />
        <Button
          size="card"
          look="outline"
          icon="bell"
          label="Notifier"
          loading={actions.isNotifying(reminder.borrow_uuid)}
          onPress={() => actions.askToNotify(reminder)}
          style={layout.fill}
        />
      </View>
      {maySendMail && !!reminder.email_available && (
        <Button
          size="card"
          look="dangerOutline"
          icon="mail"
          label={`Email de rappel → ${email}`}
          accessibilityLabel={`Envoyer un email de rappel à ${name}`}
          disabled={actions.isMailing}
          onPress={() => actions.askToMail(reminder)}
        />
      )}
      <FacebookLine profile={reminder.facebook_profile?.trim()} />
    </View>
  );
}

function FacebookLine({ profile }: { profile?: string }) {
  const { showToast } = useToast();
  const address = profile && facebookAddress(profile);
  const open = () =>
    Linking.openURL(address ?? '').catch(() => showToast("Impossible d'ouvrir Facebook", 'error'));
  return (
    <View style={styles.facebook}>
      <View style={styles.sign}>
        <Icon name="facebook" size={14} color={Colors.textMuted} />
      </View>
      <View style={styles.entry}>
        <Text style={texts.small}>{profile ? 'Profil Facebook :' : 'Facebook :'}</Text>
        {address ? (
          <Touch label={profile} role="link" onPress={open} style={styles.link}>
            <Text style={texts.link}>{profile}</Text>
          </Touch>
        ) : (
          <Text style={[texts.small, profile ? styles.profile : styles.unknown]}>
            {profile || 'Non renseigné par le membre'}
          </Text>
        )}
      </View>
    </View>
  );
}

export const ReminderPlaceholder = () => (
  <Card>
    <View style={styles.facts}>
      <View style={styles.head}>
        <SkeletonBlock width={40} height={40} borderRadius={20} />
        <View style={layout.lines}>
          <SkeletonBlock width="60%" />
          <SkeletonBlock width="80%" height={12} />
        </View>
      </View>
      <SkeletonBlock width="70%" />
      <SkeletonBlock width="85%" height={12} />
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  late: { borderColor: Colors.redBorder, backgroundColor: Colors.redCard },
  facts: { gap: 12 },
  pressed: { opacity: 0.7 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 4 },
  book: { flexDirection: 'row', gap: 12 },
  hint: { textAlign: 'right' },
  message: {
    gap: 12,
    marginTop: 12,
    padding: 12,
    ...frame(),
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  facebook: { flexDirection: 'row', gap: 6 },
  sign: { height: 19, justifyContent: 'center' },
  entry: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  unknown: { color: Colors.textFaint, ...texts.italic },
  link: { flexShrink: 1, paddingVertical: 12, marginVertical: -10 },
  profile: { flexShrink: 1, color: Colors.text },
}));
