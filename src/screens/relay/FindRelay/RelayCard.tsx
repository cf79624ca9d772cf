/*
 * Holds the building blocks of a relay's card: the heading with picture, name and badges, the grey
 * placeholder shown while relays load, and the tappable phone line. They keep no state and fetch
 * nothing; texts, badges and the call action come in as props.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { a11yBtn, a11yHdr, MIN_TAP_SIZE } from '../../../utils/a11y';

interface Props {
  /**
   * Placed as it is, without a size imposed by the heading, so the caller supplies a picture that
   * already has its dimensions.
   */
  picture: ReactNode;
  name: string;
  /** What kind of relay it is. */
  badges: ReactNode;
  /**
   * Ready-made text, unit included. An empty string means the distance is unknown and leaves the
   * badge out.
   */
  distance: string;
}

/** The first lines of a relay's card. */
export function RelayHeading({ picture, name, badges, distance }: Props) {
  // The name is wrapped in a level 2 header, which lets screen reader users jump from card to
  // card. The distance test ends in null rather than using &&, because an empty string would
  // otherwise be returned as a child of a View, where React Native expects text only inside Text.
  return (
    <View style={styles.row}>
      {picture}
      <View style={styles.texts}>
        <View {...a11yHdr(2)}>
          <OneLineText style={styles.name}>{name}</OneLineText>
        </View>
        <View style={styles.badges}>
          {badges}
          {distance ? (
            <StatusBadge
              icon="navigation"
              label={distance}
              variant="gold"
              style={styles.distance}
            />
          ) : null}
        </View>
      </View>
    </View>
  );
}

/**
 * Imitates the outline of a loaded card so the layout shifts little when data arrives: a 44 by 44
 * block with radius 22, half its side, makes a round picture, followed by two text lines, a badge,
 * two detail lines and two buttons.
 */
export function RelaySkeletonCard() {
  return (
    <Card style={styles.card}>
      <View style={styles.heading}>
        <SkeletonBlock width={44} height={44} borderRadius={22} />
        <View style={styles.lines}>
          <SkeletonBlock width="60%" height={15} />
          <SkeletonBlock width="38%" height={11} />
        </View>
        <SkeletonBlock width={64} height={22} borderRadius={6} />
      </View>
      <SkeletonBlock width="75%" height={12} />
      <SkeletonBlock width="45%" height={12} />
      <View style={styles.buttons}>
        <SkeletonBlock width={90} height={36} borderRadius={Radius.md} />
        <SkeletonBlock width={70} height={36} borderRadius={Radius.md} />
      </View>
    </Card>
  );
}

interface PhoneRowProps {
  phone: string;
  accessibilityLabel: string;
  onCall: () => void;
}

/**
 * The number on screen is plain display text. The label is what assistive technology announces,
 * and onCall alone decides what a press does.
 */
export function PhoneRow({ phone, accessibilityLabel, onCall }: PhoneRowProps) {
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel)}
      onPress={onCall}
      style={({ pressed }) => [styles.phoneRow, pressed && styles.pressed]}
    >
      <Icon name="phone" size={14} color={Colors.success} />
      <Text style={styles.number}>{phone}</Text>
    </Pressable>
  );
}

/**
 * The automatic left margin on distance pushes that badge to the far end of its line, and wrapping
 * moves badges down when the line is too narrow. The card drops its bottom margin because the list
 * already puts a gap of 12 between items.
 */
const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  name: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 20 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  distance: { marginLeft: 'auto' },
  card: { gap: 12, marginBottom: 0 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 8 },
  buttons: { flexDirection: 'row', gap: 8 },
  // As high as a finger needs, without pushing the lines around it apart.
  phoneRow: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 8,
    minHeight: MIN_TAP_SIZE,
    marginVertical: -10,
    paddingRight: 12,
  },
  pressed: { opacity: 0.6 },
  number: {
    flexShrink: 1,
    color: Colors.success,
    fontFamily: Typography.sansMedium,
    fontSize: 13,
    lineHeight: 18,
  },
}));
