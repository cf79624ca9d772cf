import { useState } from 'react';
import { Text, View } from 'react-native';

import type { Notification } from '../../../api/notifications';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { SwipeRow } from '../../../components/lists/SwipeRow';
import { AvatarStack } from '../../../components/members/AvatarStack';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHidden } from '../../../platform/a11y';
import { longPress } from '../../../platform/input/longPress';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { adaptiveShadow, Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { toneColors } from '../../../theme/tones';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { isAnswerable } from './inPlaceAnswers';
import { messageOf, severalIn } from './notificationFacts';
import { lookOf } from './notificationLooks';

const MOST_FACES = 3;

interface Props {
  notification: Notification;
  time: string;
  /** The answer that is being sent: true accepts, false declines. */
  answering?: boolean;
  onPress: () => void;
  onShowOptions: () => void;
  onRemove: () => void;
  onAnswer: (accepts: boolean) => void;
}

function spoken(notification: Notification, time: string): string {
  const { is_read, is_pinned, title } = notification;
  const state = `${is_read ? 'lue' : 'non lue'}${is_pinned ? ', épinglée' : ''}`;
  return [`${lookOf(notification).label}, ${state}`, title ?? '']
    .concat([messageOf(notification), time].filter(Boolean))
    .join(' — ');
}

export function NotificationCard({
  notification,
  time,
  answering,
  onPress,
  onShowOptions,
  onRemove,
  onAnswer,
}: Props) {
  const [isPressed, setPressed] = useState(false);
  const { is_read, is_pinned, title, sender_name } = notification;
  const { label, icon, tone } = lookOf(notification);
  const { text: ink, background, frame } = toneColors(tone);
  const several = severalIn(notification);
  const message = messageOf(notification);
  const sender = sender_name ? (
    <Text style={[texts.fine, styles.sender]}>{sender_name}</Text>
  ) : null;

  return (
    <SwipeRow
      action={(close) => (
        <Touch
          label={`Supprimer la notification : ${title ?? ''}`}
          onPress={() => {
            close();
            onRemove();
          }}
          pressedStyle={styles.pressed}
          style={styles.remove}
        >
          <Icon name="trash-2" size={20} color={Colors.textInverse} />
          <Text maxFontSizeMultiplier={1.4} style={styles.removeLabel}>
            Supprimer
          </Text>
        </Touch>
      )}
    >
      <View
        style={[
          styles.card,
          !is_read && [styles.unread, { shadowColor: ink }],
          !!is_pinned && styles.pinned,
          isPressed && styles.pressed,
        ]}
      >
        <View style={[styles.inside, !!is_read && styles.read]}>
          <View style={[styles.edge, !is_read && { backgroundColor: ink }]} />
          <Touch
            label={spoken(notification, time)}
            hint={`${is_read ? '' : 'Appuyez pour marquer comme lue. '}Maintenez pour plus d'options.`}
            {...longPress('Options de notification', onShowOptions)}
            delayLongPress={400}
            onPress={onPress}
            onPressIn={() => setPressed(true)}
            onPressOut={() => setPressed(false)}
            pressedStyle={{}}
            style={styles.content}
          >
            <View {...a11yHidden}>
              {several ? (
                <AvatarStack
                  members={several.actors.slice(0, MOST_FACES)}
                  size={36}
                  overlap={14}
                  others={several.total - Math.min(several.actors.length, MOST_FACES)}
                />
              ) : (
                <View style={[styles.icon, { borderColor: frame, backgroundColor: background }]}>
                  <Icon name={icon} size={18} color={ink} />
                </View>
              )}
            </View>
            <View style={styles.body}>
              <View style={styles.top}>
                <Text style={[texts.label, styles.type, { color: ink }]}>{label}</Text>
                {!is_read && <View style={[styles.dot, { backgroundColor: ink }]} />}
                {is_pinned ? (
                  <View style={styles.pin}>
                    <Icon name="bookmark" size={10} color={Colors.gold} />
                  </View>
                ) : null}
                <Text style={[texts.fine, styles.time]}>{time}</Text>
              </View>
              {title ? (
                <ShortText lines={2} style={texts.strong}>
                  {frenchSpacing(title)}
                </ShortText>
              ) : null}
              {message ? (
                <Text numberOfLines={3} style={[texts.small, !is_read && styles.unreadMessage]}>
                  {frenchSpacing(message)}
                </Text>
              ) : null}
              {!isAnswerable(notification) && sender}
            </View>
          </Touch>
          {/* Not inside the card's own button: HTML forbids buttons in buttons. */}
          {isAnswerable(notification) && (
            <View style={styles.answers}>
              <AnswerButtons answering={answering} onAnswer={onAnswer} />
              {sender}
            </View>
          )}
        </View>
      </View>
    </SwipeRow>
  );
}

function AnswerButtons({ answering, onAnswer }: Pick<Props, 'answering' | 'onAnswer'>) {
  const state = (accepts: boolean) => ({
    loading: answering === accepts,
    disabled: answering !== undefined,
    onPress: () => onAnswer(accepts),
  });
  return (
    <View style={layout.columns}>
      <Button
        label="Accepter"
        size="card"
        look="green"
        {...state(true)}
        style={[layout.fill, styles.accept]}
      />
      <Button
        label="Refuser"
        size="card"
        look="dangerOutline"
        {...state(false)}
        style={layout.fill}
      />
    </View>
  );
}

export function NotificationSkeletonCard() {
  return (
    <View style={styles.card}>
      <View style={[styles.inside, styles.content]}>
        <View style={styles.edge} />
        <View style={styles.icon}>
          <SkeletonBlock width={20} height={20} borderRadius={10} />
        </View>
        <View style={styles.body}>
          <View style={styles.top}>
            <SkeletonBlock width={70} height={10} />
            <SkeletonBlock width={7} height={7} />
            <SkeletonBlock width={36} height={10} style={styles.time} />
          </View>
          <SkeletonBlock width="90%" height={13} />
          <SkeletonBlock width="65%" height={13} />
          <View style={styles.sender}>
            <SkeletonBlock width={80} height={11} />
          </View>
        </View>
      </View>
    </View>
  );
}

const ICON = 42;
const GAP = 12;

const styles = themedStyles(() => ({
  card: {
    minHeight: 72,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
    ...adaptiveShadow().card,
  },
  unread: {
    borderColor: Colors.goldBorder,
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.08,
    shadowRadius: 12,
    elevation: 3,
  },
  pinned: { borderWidth: 1.5, borderColor: Colors.gold },
  pressed: { opacity: 0.85, transform: [{ scale: 0.985 }] },
  // Fades only what is on the card: the delete button beneath must not show through.
  read: { opacity: 0.75 },
  // iOS draws no shadow around a view with `overflow: 'hidden'`, so the card has a second one inside.
  inside: { flexGrow: 1, overflow: 'hidden', borderRadius: Radius.lg - 1 },
  edge: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    width: 3,
    backgroundColor: Colors.borderFaint,
  },
  content: { flexDirection: 'row', gap: GAP, padding: 14 },
  icon: {
    width: ICON,
    height: ICON,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: 12,
  },
  body: { flex: 1, gap: 5 },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  type: { flexShrink: 1, fontFamily: Typography.sansBold },
  dot: { width: 7, height: 7, borderRadius: Radius.full },
  pin: {
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  time: { marginLeft: 'auto' },
  unreadMessage: { color: Colors.text, fontFamily: Typography.sansMedium },
  answers: { gap: 5, paddingRight: 14, paddingBottom: 14, paddingLeft: 14 + ICON + GAP },
  accept: { backgroundColor: Colors.success },
  sender: { marginTop: 3, paddingTop: 6, borderTopWidth: 1, borderColor: Colors.borderFaint },
  remove: {
    minWidth: 90,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    borderRadius: Radius.lg,
    backgroundColor: Colors.danger,
  },
  removeLabel: { color: Colors.textInverse, fontFamily: Typography.sansBold, fontSize: 12 },
}));
